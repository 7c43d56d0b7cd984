/*
 * Binds the loading frame's parts, by name, to the stage classes that they need.
 */
import { Image, Label } from '#stage'
import { binder, binding, PercentBar } from '#stage/packages'

export class UI_LoadFrame extends binding('Loading', 'LoadFrame', {
  proTip: Label,
  loadPro: PercentBar,
  loading: Image,
}) {}

export const LoadingBinder = binder(UI_LoadFrame)
