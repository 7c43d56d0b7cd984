import { ease, type Label, type Sprite, timers, tweens } from '#stage'
import { CommonUtils } from './utils/CommonUtils.ts'

export interface Result {
  ms: number
  best: number
  /** Turn behind the panel while it is shown. */
  rays?: Sprite
}

/** Lets a game's result panel drop in above its shade, with the time of this game and the best one. */
export function openResultPanel(panel: Sprite, shade: Sprite, { ms, best, rays }: Result): void {
  panel.child<Label>('usetime')?.set({ text: CommonUtils.formateTime(ms) })
  panel.child<Label>('usetimeTop')?.set({ text: CommonUtils.formateTime(best) })
  shade.set({ visible: true, zOrder: 999 })
  panel.set({ visible: true, zOrder: 1000, centerX: 0, y: -panel.height })
  tweens.to(panel, { y: 10 }, 400, { ease: ease.backOut })
  if (rays) timers.everyTick(panel, () => rays.set({ rotation: rays.rotation + 0.5 }))
}

export function closeResultPanel(panel: Sprite, shade: Sprite): void {
  tweens.stopAll(panel)
  timers.clearAll(panel)
  panel.visible = shade.visible = false
}
