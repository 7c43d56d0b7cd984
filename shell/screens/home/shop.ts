import { numberOf } from '#common/read'
import { persistentData } from '#common/storage'

const patience = 2000

/** Opens a shop in its own app; a screen that is still in view a moment later has none, and opens the web page. */
export function toShop(appAddress: string, webAddress: string): void {
  const browser = globalThis.phone?.browser
  browser?.open(appAddress)
  setTimeout(() => document.hidden || browser?.open(webAddress), patience)
}

/** Whether the student has looked at the shop since it last changed. */
export const isSeeshop = (changedAt: number): boolean =>
  numberOf(persistentData.get('shopUpdateTime')) >= changedAt
