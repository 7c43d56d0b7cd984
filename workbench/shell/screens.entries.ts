/*
 * Lists the shell's ordinary screens as workbench entries. Most use the released shell and reach
 * their state by route, account and taps; those that need code inside the page are scenes, whose
 * functions come from scenes.ts. Preparation runs before the page is shown, taps after its first
 * screen is there.
 */
import { persistentData } from '#common/storage'
import { after, group } from '../entry.ts'
import { order } from '../hosts/service.ts'
import { shellScene, shellScreen } from '../hosts/shell.ts'

/**
 * Imported on demand, because scenes.ts loads shell modules and changes one of them as it loads.
 * Listing the entries must not do that.
 */
const scenes = () => import('./scenes.ts')
const newPhone = async () => (await scenes()).newPhone()
/**
 * Null has to be given: leaving user out would sign in the demo account.
 */
const nobody = { user: null }
/**
 * visit stores reminderAccess as "false" before it calls `before`, so the removal here lasts and
 * the reminder can appear.
 */
const firstVisit = { ...nobody, before: () => persistentData.remove('reminderAccess') }

/**
 * Taps run in order, and each waits for its button, so speedsEditing passes through three stages.
 * The Chinese texts also match their translations, so they serve the other languages as well.
 */
export default group('Shell: screens', {
  reminder: shellScreen('Privacy reminder', '/login/', firstVisit),
  refusal: shellScreen('Privacy reminder, refused', '/login/', { ...firstVisit, taps: ['不同意'] }),
  login: shellScreen('Sign in', '/login/', nobody),
  loginByPhone: shellScreen('Sign in by phone', '/login/', { ...nobody, taps: ['手机登录'] }),
  agreement: shellScreen('An agreement', '/login/', { ...nobody, taps: ['《隐私政策》'] }),
  existingAccount: shellScene('A new phone: an account?', '/login/', newPhone, nobody),
  registration: shellScene('A new phone: a new student', '/login/', newPhone, {
    ...nobody,
    taps: ['我没有帐号'],
  }),
  perfect: shellScreen('Complete the profile', '/perfect/', { user: 'newbie' }),
  verify: shellScreen('Verify the phone', '/verify/', { user: 'phone' }),
  bind: shellScreen('Bind a phone', '/verify/', { user: 'phone2' }),
  standard: shellScreen('Choose the standards', '/userstandard/', { user: 'empty' }),
  home: shellScreen('Home', '/'),
  unreachable: shellScreen('Home: the service fails', '/', {
    // Ordered after the sign-in and before the shell loads. The entry waits for the reload box, as
    // the usual home screen isn't expected.
    before: () => order('fault', { kind: 'fail', path: 'getauth', times: 3 }),
    waitsFor: '.reload-box',
  }),
  slowNode: shellScene('Another node is offered', '/', async () => (await scenes()).slowNode()),
  class: shellScreen('Home: the class', '/', { taps: ['我的班级'] }),
  contests: shellScreen('Home: the contests', '/', { taps: ['赛事练功通道'] }),
  speeds: shellScreen('Home: speeds', '/', { taps: ['题目速度'] }),
  speedsEditing: shellScreen('Home: speeds, edited', '/', { taps: ['题目速度', '闪电算', '编辑'] }),
  practice: shellScreen('Practice channel', '/demonstrate/'),
  trainTypes: shellScreen('Practice channel: events', '/demonstrate/?id=133', { taps: ['心算三项'] }),
  contestSpeeds: shellScreen('Practice channel: speeds', '/demonstrate/?id=150', { taps: ['题目速度'] }),
  launch: after(
    5500,
    shellScene('Exam host: a game that hangs', '/', async () => (await scenes()).hangingExam()),
  ),
  leave: after(
    1500,
    shellScreen('Exam host: leave?', '/game/exam/?roomId=1021', { waitsFor: 'iframe[src]', taps: ['返回'] }),
  ),
})
