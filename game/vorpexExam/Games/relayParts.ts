import { RelayProgressUI, RelayUI } from '../ui/duel/RelayUI.ts'
import { UserTargetUI } from '../ui/UserTargetUI.ts'

/** What a relay round brings to the page. */
export { Relay } from './Relay.ts'
export { RelayProgress } from './relay/RelayProgress.ts'
export { UserTarget } from './relay/UserTarget.ts'

export const layouts = { RelayUI, RelayProgressUI, UserTargetUI }
