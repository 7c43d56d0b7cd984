/*
 * Runs contests that come from the service, and practices on blocks written here. `first` and
 * `second` both go through `contestFrom`, which either renews the group's run or joins it; in the
 * entries for two, a button opens the partner entry as the second player. The practices build
 * their contest with `contestOf` from `forms`, and the last two scenes drive a ranking and a
 * count-down by hand.
 */
import { isRecord, recordOf } from '#common/read'
import { type Block, type Contest, contestOf } from '../../game/kqrt/model/testing.ts'
import { contestGroups } from '../../service/data/contests.ts'
import { after, type Entry, group } from '../entry.ts'
import { contestExam, contestPage, contestScene } from '../hosts/contest.ts'
import { ask, order } from '../hosts/service.ts'

/**
 * Anything but a list becomes an empty one, and items that aren't records are dropped.
 */
const records = (list: unknown) => (Array.isArray(list) ? list.filter(isRecord) : [])

/** A group's contest as the service holds it: a new run, or the one that is under way. */
async function contestFrom(groupId: number, joins: boolean): Promise<Contest> {
  // The renewal has to be finished before the contest is asked for, or the answer could still
  // describe the previous run.
  if (!joins) await order('timetable', { groupId, action: 'renew' })
  const { questions, templates, bsQuery, init } = await ask('demo/contest', { groupId })
  return {
    questions: records(questions),
    templates: records(templates),
    bsQuery: recordOf(bsQuery),
    init: recordOf(init),
  }
}

/** Under this machine's other name, so that the two players' storage and cookies are apart. */
function openSecond(): void {
  const address = new URL(location.href)
  address.hostname = address.hostname === 'localhost' ? '127.0.0.1' : 'localhost'
  // Only adds "Second" to the id that is open, so an entry for two needs a partner under the
  // matching key, as `team` has `teamSecond`.
  address.searchParams.set('open', `${address.searchParams.get('open')}Second`)
  window.open(address, '_blank', 'noopener')
}

/**
 * A plain opening renews the run; a reload of the bench joins the current one, so a player can
 * come back to it.
 */
const first = (title: string, { groupId }: { groupId: number }, isForTwo = false): Entry =>
  contestPage(title, bench => contestFrom(groupId, bench.isReload), {
    practice: false,
    buttons: isForTwo ? { 'Second player': openSecond } : {},
  })

/**
 * Joins in every case, since a renewal here would replace the run that the first player is in. The
 * first entry therefore has to be opened before this one.
 */
const second = (title: string, { groupId }: { groupId: number }): Entry =>
  contestPage(title, () => contestFrom(groupId, true), { practice: false, user: 'demo2' })

/** Each form of a sum, as one part. */
const forms = (view: string): Block[] =>
  [
    [
      'plus',
      '12345,6789,-4321,98765,-5555,24680,13579,-999,80808,1000000',
      '1226091',
      { speed: -1, isHorizontal: true },
    ],
    ['plus', '1234,-567,89', '756', { speed: 30, isHorizontal: false }],
    ['plus', '1234,-567,89', '756', { speed: 20, isHorizontal: true }],
    ['multiply', '123456,*7890', '974067840', { speed: -1, isHorizontal: false }],
  ].map(([t, q, a, setting]) => ({
    part: 1,
    questions: [{ t: String(t), q: String(q), a: String(a) }],
    setting: { group: view, timeLimit: 60, ...recordOf(setting) },
  }))

/** Until the first question is there, and its count-down. */
const lead = 12_000
const { ordinary, team, stage, crowd } = contestGroups

export default group('Contest: with the service, and at its pace', {
  ordinary: after(3000, first('An ordinary contest', ordinary)),
  team: after(lead, first('A team competition', team, true)),
  teamSecond: after(2000, second('The same, as the second player', team)),
  stage: after(lead, first('The synchronised stage', stage, true)),
  stageSecond: after(2000, second('The same, as the second player', stage)),
  crowd: after(lead + 8000, first('The stage with 200 players', crowd)),
  testRun: after(
    3000,
    contestPage('The stage on its own test data', contestOf([], { init: { groupType: 3 } }), {
      query: { mode: 'test' },
    }),
  ),
  stageForms: after(
    3000,
    contestPage(
      'A practice on the stage: every form of a sum',
      contestOf(forms('syncWatch'), { init: { groupType: 3 } }),
    ),
  ),
  stageRow: after(
    3000,
    contestPage(
      'A practice on the stage: a passing row',
      contestOf(forms('syncWatch').slice(2, 3), { init: { groupType: 3 } }),
    ),
  ),
  teamForms: contestExam("A team's practice: every form of a sum", forms('watchPK'), {
    timeLimits: 60_000,
    init: { groupType: 2 },
  }),
  teamRanking: contestScene("The teams' ranking, which no contest opens", async () => {
    const [{ play }, { WatchPK }] = await Promise.all([
      import('../hosts/contestStage.ts'),
      import('../../game/kqrt/views/WatchPK.ts'),
    ])
    // `slice(3)` leaves only the last form, the product 123456 × 7890.
    const exam = await play(contestOf(forms('watchPK').slice(3), { init: { groupType: 2, userId: 2001 } }))
    const view = exam.template?.ui
    // With another view the scene ends here, without a ranking and without an error.
    if (!(view instanceof WatchPK)) return
    // Awaited before the button's handler is called, so that the ranking opens on an updated list.
    await exam.updateRankList()
    view.rank1Btn.visible = true
    view.onBtnRank()
  }),
  countDown: contestScene('The count-down between two scores', async () => {
    const [{ stage }, { CountDown }] = await Promise.all([
      import('#stage'),
      import('../../game/kqrt/components/CountDown.ts'),
    ])
    const countDown = stage.addChild(new CountDown()).set({ centerX: 0, centerY: 0 })
    countDown.switchMode(2)
    // Passes itself on as the callback, so each call back begins another count from 10 and the
    // scene doesn't run out.
    const count = () => countDown.startCountTime(10, count)
    count()
  }),
})
