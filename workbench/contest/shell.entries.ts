/*
 * Opens two pages of the shell: the exam, by an address that carries its match, and the result
 * page, which gets `result` as JSON through session storage.
 */
import { sessionData } from '#common/storage'
import { after, group } from '../entry.ts'
import { shellScreen } from '../hosts/shell.ts'

const result = { title: '六项全能', name: '林小珠', score: 930, usetime: 425_000 }

export default group('Contest: in the shell', {
  practice: after(
    6000,
    shellScreen('The six events, from the shell', '/game/exam/?demokey=p-150-146-0&matchId=300'),
  ),
  result: shellScreen('Their result', '/demonstrate/settle/', {
    before: () => sessionData.set('demonstrateSettlePayload', JSON.stringify(result)),
  }),
})
