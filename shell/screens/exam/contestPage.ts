import { log } from '#common/log'
import { randomInt } from '#common/numbers'
import { persistentData, sessionData } from '#common/storage'
import { stringify } from '#common/url'
import { Api } from '../../core/api/index.ts'
import { app } from '../../core/app.ts'
import { GameApi } from '../../core/gameBridge/gameApi.ts'
import { router } from '../../core/router.ts'
import { useUser } from '../../core/store/index.ts'
import { sumOf } from '../practice/practiceResult.ts'
import type { GameChoice } from './classroomPage.ts'
import { sixEvents } from './sixEvents.ts'

/** The one practice that runs on the contest page. */
export const isSixEvents = ({ demokey }: GameChoice): boolean => demokey?.startsWith('p-150-146') ?? false

/** The page gets all else through storage and messages. */
export const contestAddress = (): string =>
  stringify(`${app.static}game/kqrt/index.html`, {
    platform: 'browser',
    platformVersion: '3.0.0.2026.2.28.1706',
    mode: 'exam',
    r: randomInt(9_999_999_999),
  })

/** Hands the page its questions and its plan, and starts it. The key's fourth part may name the one event to play. */
export async function startSixEvents({ demokey = '' }: GameChoice): Promise<void> {
  const index = demokey.split('-')[3]
  if (index && index !== '0') persistentData.set('modePracticeInfo', JSON.stringify({ index }))
  const handedOver = [
    GameApi.post('setQuestions', JSON.stringify(sixEvents.questions)),
    GameApi.post('setTemplates', JSON.stringify(sixEvents.templates)),
  ]
  sessionData.set('bsQuery', JSON.stringify(sixEvents.bsQuery))
  sessionData.set('gameState', 'practice')
  await Promise.all(handedOver)
  await GameApi.post('init', { ...sixEvents.init, token: useUser().token })
  // The line may be away when the result is due. It has to answer first: a script that it swallowed would stay away.
  Api.checkUpdate()
    .then(() => import('../practice/DemonstrateSettle.vue'))
    .catch(log.debug)
}

/** The game is over: the six events lead to their result, any other game stays as it is. */
export function finish(choice: GameChoice): void {
  log.info('goFinish')
  if (!isSixEvents(choice)) return
  const { realname, name } = useUser()
  const result = {
    title: sixEvents.init.groupName,
    name: realname || name,
    score: sumOf(sessionData.read('partScore')),
    usetime: sumOf(sessionData.read('partUseTime')),
  }
  sessionData.set('demonstrateSettlePayload', JSON.stringify(result))
  router.replace({ name: 'demonstrateSettle' })
}
