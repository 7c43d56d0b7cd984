import { Listen } from '../listen/Listen.ts'

/** Listening for the abacus differs in nothing but its name. No exam makes it. */
export class ListenBead extends Listen {
  override readonly templateId = 'listenBead'
}
