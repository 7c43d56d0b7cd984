import { shallowReactive } from 'vue'
import { settings } from '#common/settings'
import { Urls } from '../api/urls/index.ts'

type Timer = ReturnType<typeof setTimeout> | undefined

const { developmentServer } = settings
const versionFile = 'install/vxstudent/version.json'
const tipSwitch = 'vxstudent/hot_push_show'

/** Between two native checks once there was nothing new. */
export const calmCheckTimeout = 60000

/** Where updates are looked for, how often, how far one is, and what the root view shows of it. Times are milliseconds. */
export const updateState = shallowReactive({
  hotUpdateConfigUrl: Urls.HOT_UPDATE_CONFIG,
  iosVersionUrl: Urls.production.PUBLIC + versionFile,
  /** The service's switch that allows the app to offer an installation. */
  tipSwitchUrl: Urls.production.API + tipSwitch,
  hotUpdateConfigUrlDebug: `${developmentServer}:9049/app/hotUpdate.json`,
  iosVersionUrlDebug: `${developmentServer}:9000/public/${versionFile}`,
  tipSwitchUrlDebug: `${developmentServer}:8000/${tipSwitch}`,

  checkUpdateTimeout: 5000,
  webCheckInterval: 60000,
  webCheckFrequently: 3000,
  /** 0: never. */
  appCheckInterval: 0,
  appCheckFrequently: 3000,
  tipSwitchCheckInterval: 30000,

  /** The development server is asked; only a developer's build allows that. */
  isRunDev: false,
  /** A game is shown. */
  isStop: false,
  isHide: false,
  /** Web content is downloaded and waits for its installation. */
  isReadyToWebInstall: false,
  isWebInstalling: false,
  isHideWebInstallTip: true,
  isWebFrequently: false,
  isAppFrequently: false,

  updateTimer: undefined as Timer,
  webCheckTimer: undefined as Timer,
  appCheckTimer: undefined as Timer,
  tipSwitchCheckTimer: undefined as Timer,
  UIUpdateTipTimer: undefined as Timer,

  /** The small offer to install is in view. */
  isTipShown: false,
  /** Over the whole page, while an installation runs. */
  isLoadingShown: false,
  loadingText: '应用更新中，请稍候',
  /** The app installs itself and is about to restart. */
  isRestarting: false,
})

/** The address in force of one of the three files. */
export const addressOf = (file: 'hotUpdateConfigUrl' | 'iosVersionUrl' | 'tipSwitchUrl'): string =>
  updateState[updateState.isRunDev ? (`${file}Debug` as const) : file]

export function stopWebCheck(): void {
  clearInterval(updateState.webCheckTimer)
}
