import { reactive } from 'vue'

/** How far an update is, and what the root view shows of it. */
export const updateState = reactive({
  /** Web content is downloaded and waits for its installation. */
  isReadyToWebInstall: false,
  isWebInstalling: false,
  /** The small offer to install it is in view. */
  isTipShown: false,
  /** Over the whole page, while an installation runs. */
  installingText: '',
})
