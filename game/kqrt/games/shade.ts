import { Image } from '#stage'

/** Darkens its whole parent and swallows taps; hidden at first. */
export const newShade = (skin: string): Image =>
  new Image().set({ skin, left: 0, right: 0, top: 0, bottom: 0, mouseEnabled: true, visible: false })
