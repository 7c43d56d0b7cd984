/*
 * Runs the listening views on a real stage in the browser, with time held and the speech service
 * and clip players mocked. `open` builds an exam and starts a view, `pass` moves the time on, and
 * `endClip` finishes the clip that sounds. What has begun to play is gathered in `heard`, which
 * most expectations read together with the cover, the reload button and the tips. The mutable
 * variables are shared by all tests and set again before each one.
 */
import { afterEach, beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { settings } from '#common/settings'
import { AudioClip } from '#shared/audio/AudioClip'
import { Label, loader, stage, startStage, timers } from '#stage'
import { audio } from '#stage/sound'
import { holdTime } from '#stage/testing'
import { GApi } from '../../GApi/GApi.ts'
import { GApiAudioClip } from '../../GApi/GApiAudioClip.ts'
import { game } from '../../Game.ts'
import type { ExamHost, QuestionView } from '../../model/contract.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK, AudioReqCache } from '../../state/round.ts'
import { StandInExam } from '../testing.ts'
import { Listen } from './Listen.ts'
import { ListenDrawBead } from './ListenDrawBead.ts'
import { ListenPluckBead } from './ListenPluckBead.ts'

/**
 * The order counts: the mocked service gives addresses on the first host, and the others are what
 * a failed load can turn to.
 */
const hosts = ['first.test', 'second.test', 'third.test'] as const
/**
 * Serves as the view's `time`, which is the silence after each clip and not the length of its
 * sound.
 */
const clipTime = 300
const posted = vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'get_shared_val').mockResolvedValue({})
const asked = vi.spyOn(SApi, 'onlineTts')

let pass: (ms: number) => Promise<void>
let exam: StandInExam
let down: string[]
/** Milliseconds that a clip takes to load. */
let delay: number
let failingStarts: number
/** Host and file of each clip that has begun. */
let heard: string[]
let endClip: (() => void) | undefined

// Loading waits on the stage's timers, so a delay passes only with the held time. A host in `down`
// fails after that delay, not before it.
vi.spyOn(GApiAudioClip, 'create').mockImplementation(async url => {
  const { host, pathname } = new URL(url)
  if (delay > 0) await new Promise<void>(done => timers.once(delay, {}, done))
  if (down.includes(host)) throw '404'
  const done = async () => {}
  const play = (ended: () => void, failed: (reason: string) => void) => {
    // Counts down at each start: with 1 the first start fails and the second plays. Below zero it
    // has no effect.
    if (failingStarts-- > 0) return failed('locked')
    heard.push(host + pathname)
    // A clip sounds until a test calls this, so no clip ends by itself.
    endClip = ended
  }
  return new AudioClip('library', url, { load: done, stop: done, release: done, play })
})

/**
 * Each sum becomes one question, and its commas separate the clips. The speech is started before
 * the view, which then finds its clips asked for.
 */
function open<View extends QuestionView>(Kind: new (exam: ExamHost) => View, ...sums: string[]): View {
  exam = new StandInExam(
    sums.map(q => ({ t: 'plus', q, a: '3' })),
    { group: 'listen', speed: 'slow' },
  )
  const view = stage.addChild(new Kind(exam))
  exam.open(view)
  exam.startSpeech()
  view.start?.({ time: clipTime })
  return view
}

async function hear(clips: number): Promise<void> {
  for (let k = 0; k < clips; k++) {
    endClip?.()
    // The extra 50 ms carry the time past the pause, so the next clip, or the end of the telling,
    // has come.
    await pass(clipTime + 50)
  }
}

const tips = () => exam.showTips.mock.calls.flat()

beforeAll(async () => {
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/vorpexExam/' }))
  await loader.load(['res/atlas/img.atlas', 'res/atlas/template/keyboard/img.atlas'])
  await startStage({ background: '#0a1f34', renderScale: 0.1 })
  settings.speechHosts = hosts
  pass = holdTime()
})
beforeEach(() => {
  AudioReqCache.clear()
  posted.mockClear()
  // One address for each item, joined by a bar: "1,2" at speed slow gives the files slow1 and
  // slow2 on the first host.
  asked.mockReset().mockImplementation(async ({ text_put, spd }) =>
    text_put
      .split(',')
      .map(item => `http://${hosts[0]}/${spd}${item}`)
      .join('|'),
  )
  ;[down, delay, heard, failingStarts, game.examUseAudio] = [[], 0, [], 0, 'library']
  // The settings get a fresh object, so a gear choice allowed in one test is not allowed in the
  // next.
  Object.assign($_RANK, { viewPoint: 'student', mode: 'pro', gameSettings: {} })
})
afterEach(() => {
  exam.destroy()
  stage.destroyChildren()
})

test('with the first host down the clips come from the second, with their pauses, and the keys after them', async () => {
  down = [hosts[0]]
  const view = open(Listen, '1,2', '1,2')
  await pass(2100)
  endClip?.()
  // At 250 of the 300 ms of silence the second clip must not have begun; the 100 ms that follow
  // bring it in.
  await pass(clipTime - 50)
  expect(heard).toEqual(['second.test/slow1'])
  await pass(100)
  // Ends the last clip, whose pause also has to pass before the keys appear.
  await hear(1)
  expect([heard.length, view.keyboardNode.visible, view.btnAgainNode.visible]).toEqual([2, true, true])
  // The same question twice is asked for once.
  expect(asked).toHaveBeenCalledOnce()
})

test.each(hosts)(
  'with all hosts down the student is told, is offered a reload, and hears the question when %s is back',
  async host => {
    down = [...hosts]
    const view = open(Listen, '1')
    await pass(2100)
    // The first failures only raise `runTime` and leave the cover without its button. The third
    // finds it at 2 and offers the button, which is the state expected after the next wait.
    expect([view.loadingNode.visible, view.reloadAudiosNode.visible]).toEqual([true, false])
    await pass(2100)
    expect([view.reloadAudiosNode.visible, tips().at(-1)]).toEqual([true, '音频加载失败'])
    expect(posted).toHaveBeenCalledWith('message', expect.stringContaining('404；正在重试...'))
    down = hosts.filter(other => other !== host)
    // No click is needed: the retries go on behind the button, and the next one finds the host
    // that is back.
    await pass(2100)
    expect([view.loadingNode.visible, heard]).toEqual([false, [`${host}/slow1`]])
  },
)

test.each([Listen, ListenDrawBead, ListenPluckBead])(
  'an empty and a failed reply are asked for again: %o',
  async Kind => {
    // The first request gets an empty text, the second is rejected, and the third falls through to
    // the normal reply, hence three calls below.
    asked.mockResolvedValueOnce('').mockRejectedValueOnce('offline')
    const view = open<Listen | ListenDrawBead | ListenPluckBead>(Kind, '1')
    await pass(4100)
    // This view gets a click on the button as well, and the count of three requests has to hold
    // with it.
    if (Kind === ListenPluckBead) view.reloadAudiosNode.event('click')
    await pass(2100)
    expect(tips()).toEqual(
      expect.arrayContaining(['合成音频错误，正在重新合成...', '获取音频资源失败，正在重新获取...']),
    )
    expect([heard, asked.mock.calls.length]).toEqual([['first.test/slow1'], 3])
  },
)

test.each(
  [Listen, ListenDrawBead, ListenPluckBead].flatMap(Kind =>
    [3000, 5000, 9000].map(late => [Kind, late] as const),
  ),
)('a clip on its way is waited for, and heard as soon as it is there: %o, %d ms', async (Kind, late) => {
  delay = late
  const view = open<Listen | ListenDrawBead | ListenPluckBead>(Kind, '1', '2')
  await pass(late - 100)
  // A slow load counts as a failure about every 2000 ms, so the third comes near 6000 and offers
  // the button. At 2900 and 4900 ms it is still hidden, at 8900 it is there.
  expect([view.loadingNode.visible, view.reloadAudiosNode.visible, heard]).toEqual([true, late > 6000, []])
  // Only 100 ms after the clip's arrival it is already heard, so it doesn't wait for the next try.
  await pass(200)
  expect([view.loadingNode.visible, heard]).toEqual([false, ['first.test/slow1']])
})

test('a reload in a mixed exam is that of the question on screen', async () => {
  const view = open(Listen, '1', '2', '3')
  view.hide()
  // The first question no longer belongs to the listening group, so the position among spoken
  // questions differs from that in the exam.
  exam.templateSettings[0].group = 'watch'
  exam.questionAudioInit()
  exam.current = 1
  await pass(50)
  view.onReloadAudiosNodeClick()
  await pass(50)
  // A first load takes the first host; the second host in the address shows that the reload
  // reached this question.
  expect(exam.findAudios(1)).toMatchObject({
    loaded: true,
    list: [{ url: expect.stringContaining(hosts[1]) }],
  })
})

test('a reload has its pause at the first question too', async () => {
  const view = open(ListenDrawBead, '1')
  await pass(2100)
  view.onReloadAudiosNodeClick()
  // The two checks enclose the pause: nothing new at 1900 ms, the repeated clip by 2100.
  await pass(1900)
  expect(heard).toHaveLength(1)
  await pass(200)
  expect(heard).toHaveLength(2)
})

test('a clip that doesn’t start is tried again after a pause', async () => {
  failingStarts = 1
  open(Listen, '1')
  await pass(2100)
  await expect.poll(tips).toContain('音频播放异常，正在重新播放...')
  expect(heard).toEqual([])
  await pass(1000)
  expect(heard).toHaveLength(1)
})

/**
 * Takes only labels that lie directly on the stage, so the texts inside the view don't count.
 */
const request = () => stage.children.filter(node => node instanceof Label).map(({ text }) => text)

test('while the browser holds the sounds back, the student is asked for a tap', async () => {
  const held = vi.spyOn(audio, 'suspended', 'get').mockReturnValue(true)
  const view = open(Listen, '1')
  await pass(2500)
  expect(request()).toEqual(['请点一下屏幕，声音就会响起'])
  held.mockReturnValue(false)
  await pass(350)
  expect(request()).toEqual([])
  held.mockReturnValue(true)
  view.restart()
  await pass(350)
  expect(request()).toHaveLength(1)
  // Hiding the view has to remove the request even though the sounds are still held back.
  view.hide()
  expect(request()).toEqual([])
  // The spy sits on the shared sound object and would reach into later tests.
  held.mockRestore()
})

test('who has no headphones is told so once, also when the page has found out before', async () => {
  const missing = vi.spyOn(audio, 'isMissing', 'get').mockReturnValue(true)
  const view = open(Listen, '1')
  await pass(2500)
  expect(request()).toEqual(['没有找到耳机或音箱，听不到声音'])
  await pass(4000)
  // The first notice has gone by now, and a new telling must not bring it back.
  view.restart()
  await pass(2500)
  expect(request()).toEqual([])
  missing.mockRestore()
})

test('a stopped view plays no further clip, and none that comes late', async () => {
  const view = open(Listen, '1,2')
  // Stopped while the clips are still loading, so their arrival must not start anything.
  view.stop()
  await pass(2500)
  expect(heard).toEqual([])
  view.start({ time: clipTime })
  view.stop()
  // The clips are loaded by now, so `start` began the first at once. Its late end is reported
  // here, and must lead neither to the second clip nor to the keys.
  await hear(2)
  expect([heard.length, view.keyboardNode.visible]).toEqual([1, false])
})

test('a new gear is heard from the next question on; a question that is added gets its speech', async () => {
  Object.assign($_RANK.gameSettings, { studentCanControlSpeed: true })
  const view = open(Listen, '1', '2')
  await pass(50)
  view.speedBox?.btn_1.event('click')
  exam.questions.push({ q: '3', qa: ['3'] })
  // Settings are looked up by the question's index, so both lists have to grow together.
  exam.templateSettings.push(exam.templateSettings[0])
  exam.speakNewQuestions()
  await pass(50)
  const files = exam.questionAudios.map(({ list }) => new URL(list[0].url ?? '').pathname)
  // The question on screen keeps the gear it was spoken in, while the waiting one and the added
  // one get the new gear.
  expect(files).toEqual(['/medium1', '/x-fast2', '/x-fast3'])
  view.speedBox?.btn_3.event('click')
})

test('with the phone’s own players speech waits for the end of the notice', () => {
  game.examUseAudio = 'shell'
  open(Listen, '1')
  expect(asked).not.toHaveBeenCalled()
  // Opening the view asked for nothing; this call lets the speech begin.
  exam.speakAfterNotice()
  expect(asked).toHaveBeenCalledOnce()
})

test('audio elements are loaded one after the other, and played to their end', async () => {
  asked.mockResolvedValue('sounds/listen/up_5_4.mp3|sounds/listen/down_1_4.mp3')
  // The elements load real files but make no sound; playing is recorded, and the end is sent as an
  // event by `endClip`.
  const play = vi.spyOn(HTMLMediaElement.prototype, 'play').mockImplementation(async function (
    this: HTMLMediaElement,
  ) {
    heard.push(this.src)
    endClip = () => this.dispatchEvent(new Event('ended'))
  })
  const view = open(Listen, '1,2')
  exam.audioHTML5 = true
  // Polled, because real files load in their own time and not in the held one.
  await expect.poll(() => exam.findAudios()?.loaded).toBe(true)
  await pass(2100)
  await hear(2)
  expect([heard, view.keyboardNode.visible]).toEqual([
    [expect.stringContaining('up_5'), expect.stringContaining('down_1')],
    true,
  ])
  play.mockRestore()
})
