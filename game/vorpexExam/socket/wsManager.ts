import { log } from '#common/log'
import { stringify } from '#common/url'
import { GApi } from '../GApi/GApi.ts'
import { loginToken } from '../SApi/core.ts'
import { SApi } from '../SApi/SApi.ts'
import { $_configs, $_GET } from '../state/address.ts'
import { $_RANK, $_USER } from '../state/round.ts'
import { WebSocketManager } from './WebSocketManager.ts'

/** What tells the student how the connection stands; the page's start fills it in. */
export const connectionNotice = { show(_text: string, _isBusy: boolean): void {}, hide(): void {} }

const roomDetail = () => SApi.getPkRoomDetail({ id: $_RANK.roomId })

/** The page's one connection to its room. */
export const wsManager = new WebSocketManager({
  address: userId =>
    stringify(`${$_configs.domain.vorpex.replace(/^http/, 'ws')}/web/socket/msg`, {
      userId,
      role: $_GET.role === 'teacher' ? 'teacher' : 'student',
      roomId: $_RANK.roomId,
      token: loginToken() || undefined,
    }),
  showState: (text, isBusy) => connectionNotice.show(text, isBusy),
  hideState: () => connectionNotice.hide(),
  offerExit: isOffered => void GApi.post(isOffered ? 'showCloseBtn' : 'hideCloseBtn'),
  async isElsewhere() {
    const { payload } = await roomDetail()
    return payload.stuPlayerVOS.some(({ userId, online }) => userId === $_USER.id && online === 1)
  },
  // The answer comes once the student has signed in again, and no earlier attempt could get through.
  checkLogin: () => void roomDetail().then(wsManager.networkIsBack, log.debug),
})
