import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest'
import { persistentData, sessionData } from '#common/storage'
import { ClipPlayer } from '#shared/speech/ClipPlayer'
import { newEntry } from '#shared/speech/clipList'
import { type Button, Image, Label, type Sprite } from '#stage'
import { audio, Sound } from '#stage/sound'
import { point } from '#stage/testing'
import type { Exam } from '../exam/Exam.ts'
import { addGuest, openExam, skipIntro } from '../exam/testing.ts'
import { GApi } from '../GApi/GApi.ts'
import { prepareGames, seen, tapOn } from '../games/testing.ts'
import type { TemplateView } from '../model/contract.ts'
import { type ContestOptions, contestOf } from '../model/testing.ts'
import { SApi } from '../SApi/SApi.ts'
import type { Abacus } from '../widgets/Abacus.ts'
import type { PK } from './competition/PK.ts'
import { guestViews as views } from './guests.ts'

const post = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
const posted = (wanted: string) =>
  post.mock.calls.filter(([method]) => method === wanted).map(([, param]) => param)
vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
vi.spyOn(SApi, 'onlineTtsV2').mockReturnValue(new Promise(() => {}))
vi.spyOn(audio, 'suspended', 'get').mockReturnValue(false)
/** No sound ends by itself. */
const play = vi.spyOn(Sound.prototype, 'play').mockImplementation(() => {})
const soundReports = (event: string) => Reflect.get(play.mock.contexts.at(-1) as Sound, 'events').event(event)

let exam: Exam
let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  pass = await prepareGames()
})
beforeEach(() => {
  localStorage.clear()
  sessionStorage.clear()
  vi.clearAllMocks()
})
afterEach(() => exam.destroy())

/** Questions are written "1,2=3". */
async function open<View extends TemplateView & Sprite>(
  View: new (exam: Exam) => View,
  setting: { group: string } & Record<string, unknown>,
  written: string,
  { before, ...options }: ContestOptions & { before?(): void } = {},
): Promise<View> {
  const questions = written.split(' ').map(each => ({ q: each.split('=')[0], a: each.split('=')[1] ?? each }))
  exam?.destroy()
  exam = openExam(contestOf([{ questions, setting }], { timeLimits: 0, ...options }))
  const view = addGuest(exam, View)
  before?.()
  await skipIntro(exam)
  return view
}

/** "!" is the key that confirms, "<" deletes and "c" clears. */
function type(view: object, keys: string): void {
  const names: Record<string, string> = { '!': 'Ok', '<': 'Del', c: 'Clear' }
  for (const key of keys) tapOn(Reflect.get(view, `keyboardBtn${names[key] ?? key}Node`) as Button)
}

/** Taps the bead that makes the units show a digit from 1 to 4. */
const setUnits = (board: Abacus, digit: number) => tapOn(board.findBeadsByColumn(0)[digit])
const booked = () => exam.replies.map(({ u, r }) => `${u} ${r}`)

describe('beads', () => {
  test('a rising column takes its time by its height, and only there a minus is drawn', async () => {
    const view = await open(
      views.BeadAddDigit,
      { group: 'beadAddDigit', speed: 50, beadNumber: 2 },
      '35,-2,1200=1233 1=1',
    )
    expect([view.beads.map(({ operator }) => operator?.text), view.questionTextNode.text]).toEqual([
      [undefined, '-'],
      '1,200',
    ])
    await pass((1080 + view.questionNode.measuredBounds().height) / 0.54 - 100)
    expect(view.questionNode.visible).toBe(true)
    await pass(200)
    expect(view.questionNode.visible).toBe(false)
    type(view, '!1233!')
    expect([booked(), exam.current, posted('message').length]).toEqual([['1233 T'], 1, 1])
  })

  test('a column may rise frame by frame too, until its view stops', async () => {
    const view = await open(views.BeadAddDigit, { group: 'beadAddDigit', speed: 25 }, '1,2=3')
    view.questionRenderingTween?.stop()
    view.scrollAnimation()
    await pass(1000)
    expect(view.questionNode.y).toBeCloseTo(810, 0)
    view.hide()
    await pass(100)
    expect(view.questionNode.y).toBe(0)
  })

  test('a choice counts once, and the end of its sound leads on', async () => {
    const view = await open(
      views.DigitChoiceBead,
      { group: 'digitChoiceBead', type: 'choice', answerMode: 'last' },
      '47 6',
    )
    const wrong = view.beads.find(({ val }) => val !== 47)
    for (const option of [wrong, ...view.beads]) tapOn(option?.beads[0][0] ?? option)
    await pass(3000)
    expect([booked(), view.resultWrongNode.visible, exam.current]).toEqual([[`${wrong?.val} F`], true, 0])
    soundReports('end')
    expect(exam.current).toBe(1)
  })

  test('an empty board is no answer; the verdict stays 1900 ms', async () => {
    const view = await open(views.DigitDrawBead, { group: 'digitDrawBead' }, '1 12.34')
    const isOpen = [1, 1, 1].map(digit => {
      setUnits(view.abacuses[0], digit)
      return !view.btnConfirmNode.disabled
    })
    expect(isOpen).toEqual([true, false, true])
    tapOn(view.btnConfirmNode)
    await pass(1850)
    expect([booked(), exam.current, view.resultRightNode.visible]).toEqual([['1 T'], 0, true])
    await pass(100)
    expect(view.abacuses.map(({ columns, decimalLen }) => [columns.length, ...decimalLen])).toEqual([[5, 2]])
  })

  test('beads are right for a number that ends in a zero behind its point', async () => {
    const choice = await open(views.DigitChoiceBead, { group: 'digitChoiceBead', type: 'choice' }, '1.50')
    choice.confirm(1.5)
    expect(booked()).toEqual(['1.5 T'])
    localStorage.clear()
    const drawing = await open(views.DigitDrawBead, { group: 'digitDrawBead' }, '0.10')
    tapOn(drawing.abacuses[0].findBeadsByColumn(1)[1])
    tapOn(drawing.btnConfirmNode)
    expect(booked()).toEqual(['0.1 T'])
  })

  test('running totals: a 0 may stay empty, and a drag sets no bead', async () => {
    const view = await open(views.FormsDrawBead, { group: 'formsDrawBead' }, '3,-3,2=2 1,1,1,1,1,1,1=7')
    setUnits(view.abacuses[0], 3)
    expect(view.btnConfirmNode.disabled).toBe(true)
    setUnits(view.abacuses[2], 2)
    tapOn(view.btnConfirmNode)
    await pass(2000)
    expect([booked(), view.btnRight.visible]).toEqual([['3,0,2 T'], true])
    const { x, y } = view.abacuses[1].beads[1][1].toStage({ x: 90, y: 50 })
    point('pointerdown', x, y)
    point('pointermove', x - 200, y)
    await pass(50)
    point('pointerup', x - 200, y)
    expect([view.contentNode.x < -150, view.abacuses[1].val]).toEqual([true, 0])
  })
})

describe('listening', () => {
  const speak = vi.spyOn(ClipPlayer.prototype, 'play').mockImplementation((_, done) => done())
  function before(): void {
    exam.questionAudios = exam.questions.map(({ qa }, index) => ({
      ...newEntry(index, qa),
      qId: 0,
      generated: true,
      loaded: true,
    }))
  }

  test('the number may be heard once more', async () => {
    const view = await open(views.ListenDrawBead, { group: 'listenDrawBead' }, '-45', { before })
    expect([view.abacuses[0].columns.length, view.btnAgainNode.visible]).toEqual([3, true])
    tapOn(view.btnAgainNode)
    expect([speak.mock.calls.length, view.btnAgainNode.visible]).toEqual([2, false])
  })

  test('after two attempts to load the student is asked, and a press buys two more or takes what came late', async () => {
    const view = await open(views.ListenDrawBead, { group: 'listenDrawBead' }, '7')
    const rebuilt = vi.spyOn(exam, 'questionAudioInit')
    await pass(4100)
    expect([rebuilt.mock.calls.length, view.reloadAudiosNode.visible]).toEqual([1, true])
    tapOn(view.reloadAudiosNode)
    await pass(4100)
    expect([rebuilt.mock.calls.length, view.reloadAudiosNode.visible]).toEqual([3, true])
    Object.assign(exam.questionAudios[0], { loaded: true })
    tapOn(view.reloadAudiosNode)
    expect([rebuilt.mock.calls.length, speak.mock.calls.length, view.loadingNode.visible]).toEqual([
      3,
      1,
      false,
    ])
  })

  test('the student’s own word is the verdict', async () => {
    const view = await open(views.ListenPluckBead, { group: 'listenPluckBead' }, '42 7', { before })
    for (const button of [view.btnRight, view.btnWrong]) {
      tapOn(button)
      await pass(2000)
    }
    expect([booked(), exam.isFinished]).toEqual([['42 T', ' F'], true])
  })
})

test('two sums at once: each box keeps its text, and both answers have to be right', async () => {
  const view = await open(views.DoubleCal, { group: 'doubleCal', time: 200 }, '1,2=3 12000,345=12345 1=1 2=2')
  await pass(350)
  expect([view.leftLabel.text, view.rightLabel.text, view.keyboardNode.visible]).toEqual(['2', '345', false])
  await pass(300)
  tapOn(view.rightAnswer)
  type(view, '1234!')
  expect(posted('alert')).toEqual(['请输入答案'])
  tapOn(view.leftAnswer)
  type(view, '3')
  tapOn(view.rightAnswer)
  type(view, '5')
  expect(view.rightAnswer.label).toBe('12,345')
  type(view, '!')
  await pass(2500)
  type(view, '1')
  tapOn(view.rightAnswer)
  type(view, '9!')
  expect(booked()).toEqual(['3&&12345 T', '1&&9 F'])
})

describe('the table', () => {
  const openTable = (options?: ContestOptions) =>
    open(views.Table, { group: 'table' }, '12,1222=0 34,1=0 56,2=0 1=0 2=0 3=0', options)

  test('is handed in only when it is full, and a reload keeps its entries', async () => {
    type(await openTable(), '1234!35!')
    const view = await openTable()
    expect(view.userCellAnswer.n20.text).toBe('1,234')
    type(view, '58!102!9!1327!')
    tapOn(view.userCellAnswer.n21)
    type(view, 'c')
    tapOn(view.nextTable)
    expect(posted('message')).toEqual([expect.stringContaining('请把表格填写完整')])
    type(view, '35!')
    tapOn(view.nextTable)
    await pass(50)
    expect(JSON.parse(String(exam.replies[0].u)).r).toEqual({
      n20: 'T',
      n21: 'T',
      n22: 'T',
      n03: 'T',
      n13: 'F',
      n23: 'T',
    })
    expect([exam.score, exam.current, Object.keys(view.userCellAnswer)]).toEqual([
      50,
      3,
      ['n10', 'n11', 'n12', 'n03', 'n13'],
    ])
  })

  test.each([
    ['', 0, 0],
    ['1234!', 3, 10],
  ])('at the time-out, after the keys "%s"', async (keys, replies, score) => {
    type(await openTable({ timeLimits: 1000 }), keys)
    await pass(1100)
    expect([exam.replies.length, exam.score, exam.isFinished]).toEqual([replies, score, true])
  })
})

test.each([
  ['doubleCal', views.DoubleCal, 2, () => [exam.confirm('1&&1'), exam.confirmDone()]],
  ['table', views.Table, 3, () => exam.confirmToTable({ n10: { ua: '1', r: 'T' } })],
])('%s ends its timed part with the last questions of it', async (group, View, length, handIn) => {
  const part = { questions: Array.from({ length }, () => ({ q: '1', a: '1' })), setting: { group } }
  exam = openExam(contestOf([part, part]))
  addGuest<TemplateView & Sprite>(exam, View)
  await skipIntro(exam)
  handIn()
  expect([exam.modeIndex, exam.intermissionBox.visible]).toEqual([1, true])
})

describe('elimination', () => {
  const openPK = (written: string) => open(views.PK, { group: 'pk', time: 100 }, written)
  const tip = ({ tipsText }: PK) => tipsText.visible && tipsText.text

  test('a question lasts its window, answered or not; the third lost heart ends the exam once', async () => {
    const view = await openPK('1 2 3 4 5')
    await pass(200)
    expect(tip(view)).toBe('请在10秒内答题')
    type(view, '9!')
    await pass(1000)
    expect(tip(view)).toBe('9秒后开始下一题，请准备')
    await pass(9000 + 10_400)
    expect([booked(), exam.current]).toEqual([['9 F', ' F'], 1])
    await pass(2000 + 9000)
    type(view, '9!')
    await pass(2100)
    expect([tip(view), exam.current, persistentData.get('pkExamOut')]).toEqual([
      '您已挑战失败！3秒后退出比赛',
      2,
      'T',
    ])
    await pass(3100)
    expect([posted('goFinish').length, exam.replies.length]).toEqual([1, 3])
  })

  test('the last answer wins even while the sum moves; players who are out leave the column', async () => {
    const list = (isOut: string) =>
      JSON.stringify([{ realname: '甲', exam: { views: JSON.stringify({ isOut }) } }, { realname: '乙' }])
    persistentData.set('PKRankData', list('F'))
    const view = await openPK('1')
    const column = () =>
      seen(Label, view.playerHeadImgBox)
        .map(({ text }) => text)
        .join('')
    expect(column()).toBe('1甲2乙')
    persistentData.set('PKRankData', list('T'))
    type(view, '1!')
    await pass(3200)
    expect([tip(view), column(), view.integralLabel.text]).toEqual([
      '您已挑战成功！2秒后退出比赛',
      '1乙',
      '积分：10',
    ])
  })

  test('a view that is closed while its sum moves opens no window', async () => {
    const view = await openPK('1 2')
    view.hide()
    await pass(10_500)
    expect([tip(view), booked()]).toEqual([false, []])
  })
})

test('a team’s challenge takes answers once its host shows the keypad', async () => {
  const view = await open(views.TeamWatch, { group: 'teamWatch', speed: -1 }, '1234,-56,7=1185 1')
  type(view, '5!')
  expect([view.questionRenderingText.text, booked()]).toEqual(['1,234\n-56\n7', []])
  view.keyboardNode.visible = true
  type(view, '1185!')
  expect([booked(), exam.current]).toEqual([['1185 T'], 1])
})

describe('team cards', () => {
  const setting = { group: 'watchPKTemplate', speed: -1 }
  const openCards = () =>
    open(views.WatchPKTemplate, setting, '1 2', { before: () => void exam.questionTimeList.push(6000, 6000) })

  test('the sum goes 5 s before the limit; an answer is sent and waits; an interrupted wait lasts', async () => {
    const view = await openCards()
    const save = vi.spyOn(exam, 'saveResult').mockImplementation(() => {})
    await pass(950)
    expect(view.questionRenderingText.text).toBe('1')
    await pass(100)
    type(view, '1!')
    expect([view.questionRenderingText.text, view.waitTIpsBox.visible]).toEqual(['', true])
    expect(save).toHaveBeenCalledExactlyOnceWith(1, 0, expect.objectContaining({ u: '1', m: 1050 }))
    view.waiting(-1)
    view.start(setting, 1)
    expect([view.waitTIpsBox.visible, view.sprite.visible]).toEqual([true, false])
  })

  test('a sign of the comparing row hands in what was typed, unless the exam takes no input', async () => {
    const view = await openCards()
    const save = vi.spyOn(exam, 'saveResult').mockImplementation(() => {})
    view.onBtnKeyboardClick()
    view.initOptionList()
    const sign = view.optionList?.set({ visible: true, y: 400, zOrder: 9 }).children[1]
    type(view, '1')
    Object.assign(exam, { lockInput: true })
    tapOn(sign)
    expect([view.sprite.visible, save.mock.calls]).toEqual([false, []])
    Object.assign(exam, { lockInput: false })
    tapOn(sign)
    expect(save).toHaveBeenCalledExactlyOnceWith(1, 0, expect.objectContaining({ u: '1' }))
  })

  test('eight teams fit the column; the last member tells whose team it is', async () => {
    const view = await openCards()
    exam.playerList = [1, 2].map(userId => ({ userId, realname: `生${userId}`, avatarUrl: '' }))
    const player = { groupName: '队7', score: 30, replyJsonNow: '[{"score":10,"usetime":1500}]' }
    const records = [9, 1, 2].map(UUserId => ({ player: { ...player, UUserId }, isSelf: UUserId === 2 }))
    view.updateRank(
      records,
      Array.from({ length: 8 }, (_, k) => ({ name: `队${k}`, score: k })),
    )
    const card = view.rankBox.child('rank8') as Sprite
    expect(card.y + card.displayHeight).toBeCloseTo(1050)
    expect(
      seen(Image, card)
        .filter(({ skin }) => skin)
        .map(({ name }) => name),
    ).toEqual(['u1', 'u2', 'tag'])
    view.updateInfo(4, records.slice(0, 2))
    expect(view.rank_1.text).toBe('题号：4\n生1\n排名：2；分数：10；总分：30；用时：1.5\n')
  })

  test.each(['end', 'loaderror', 'playerror'])('a practice goes on after its sound’s %s', async event => {
    sessionData.set('gameState', 'practice')
    type(await openCards(), '9!')
    await pass(2000)
    expect(exam.current).toBe(0)
    soundReports(event)
    await pass(2000)
    expect([booked(), exam.current]).toEqual([['9 F'], 1])
  })
})
