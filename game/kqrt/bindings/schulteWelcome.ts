/*
 * Binds the welcome view and the panel of buttons within it; the panel is defined first because
 * the view's parts name its class at once.
 */
import { Button, Image } from '#stage'
import { binder, binding, each } from '#stage/packages'

export class UI_WelcomeInfo extends binding('schulteWelcome', 'WelcomeInfo', {
  ...each(Button, 'btnLevel1', 'btnLevel2', 'btnLevel3', 'btnLevel4'),
  ...each(Button, 'btnType1', 'btnType2', 'btnStart', 'btnClose'),
}) {}

export class UI_WelcomeView extends binding('schulteWelcome', 'WelcomeView', {
  welcomeBg: Image,
  centerBox: UI_WelcomeInfo,
}) {}

export const schulteWelcomeBinder = binder(UI_WelcomeInfo, UI_WelcomeView)
