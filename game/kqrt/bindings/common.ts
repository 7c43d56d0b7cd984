/*
 * Binds the components of the `common` package to stage classes. Names given to `each` share one
 * class, and the binder takes all three components together. `schulteGame.ts` uses the first
 * inside its game view.
 */
import { Button, Image, Label } from '#stage'
import { binder, binding, each, transitions } from '#stage/packages'

export class UI_RinghtOrWrongView extends binding('common', 'RinghtOrWrongView', {
  ...each(Image, 'right', 'wrong'),
  ...transitions('rightAni', 'wrongAni', 'hideAll'),
}) {}

export class UI_NumberStepper extends binding('common', 'NumberStepper', {
  ...each(Label, 'labNum', 'tip'),
  ...each(Button, 'btnSub', 'btnAdd'),
}) {}

export class UI_LabaComponent extends binding('common', 'LabaComponent', { laba: Image }) {}

export const commonBinder = binder(UI_RinghtOrWrongView, UI_NumberStepper, UI_LabaComponent)
