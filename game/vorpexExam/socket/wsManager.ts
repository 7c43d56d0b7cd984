import { stringify } from '#shell/lib/url'
import { GApi } from '../GApi/GApi.ts'
import { loginToken } from '../SApi/core.ts'
import { $_configs, $_GET } from '../state/address.ts'
import { $_RANK } from '../state/round.ts'
import { hideLoadingBox, showLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import { WebSocketManager } from './WebSocketManager.ts'

/** The page's one connection to its room. */
export const wsManager = new WebSocketManager({
  address: userId =>
    stringify(`${$_configs.domain.vorpex.replace(/^http/, 'ws')}/web/socket/msg`, {
      userId,
      role: $_GET.role === 'teacher' ? 'teacher' : 'student',
      roomId: $_RANK.roomId,
      token: loginToken() || undefined,
    }),
  showState: (text, isBusy) => showLoadingBox({ text, isBusy }),
  hideState: hideLoadingBox,
  offerExit: () => void GApi.post('showCloseBtn'),
})
