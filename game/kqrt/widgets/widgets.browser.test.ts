import { beforeAll, expect, test, vi } from 'vitest'
import { stage, startStage } from '#stage'
import { audio, Sound } from '#stage/sound'
import { holdTime, tap } from '#stage/testing'
import { Abacus } from './Abacus.ts'
import { FontWarmUp } from './FontWarmUp.ts'
import { Notice } from './Notice.ts'
import { substituteBridge } from './substituteBridge.ts'

let pass: (ms: number) => Promise<void>
beforeAll(async () => {
  await startStage({ background: '#000000', renderScale: 0.1 })
  pass = holdTime()
})

test('the abacus marks the units, and as a board counts in the decimals of its answer', () => {
  const abacus = stage.addChild(new Abacus())
  abacus.init('-12.50')
  const skins = abacus.beads.map(rod => rod.map(({ skin }) => skin.slice(4, -4)))
  // Highest place first: 1 ten, 2 units, a single five-bead for the 5 tenths, and nothing for the
  // last 0. `val` keeps the minus though no sign is drawn.
  expect(skins).toEqual([['bead'], ['bead-red', 'bead'], ['bead'], []])
  expect([abacus.val, abacus.contentWidth, abacus.operator]).toEqual([-12.5, 814, undefined])

  abacus.clear()
  abacus.drawingBoard(3, ['4.5'])
  const values = [
    [0, 3],
    [1, 0],
    [0, 2],
  ].map(([rod, line]) => {
    const { x, y } = abacus.findBeadsByColumn(rod)[line].toStage({ x: 90, y: 50 })
    tap(x, y)
    return abacus.val
  })
  expect(values).toEqual([0.3, 5.3, 5.1])
  abacus.destroy()
})

test('an intro ends when its voice is missing, is held back, or there is none', async () => {
  const notice = new Notice()
  // The tests' page has no sounds beside it.
  const resume = vi.spyOn(audio, 'resume').mockImplementation(done => done())
  await notice.show('defendCastle')
  expect(notice.modeNameNode.text).toBe('守卫城堡')

  // A load error that came late would end 'sudoku' before its 1500 ms.
  await expect.poll(() => Sound.all()).toEqual([])
  const play = vi.spyOn(Sound.prototype, 'play')
  resume.mockImplementation(() => {})
  for (const [id, time] of [
    ['sudoku', 1500],
    ['unknown', 500],
  ] as const) {
    const over = vi.fn()
    notice.show(id).then(over)
    await pass(time - 50)
    expect(over).not.toHaveBeenCalled()
    await pass(100)
    expect(over).toHaveBeenCalled()
  }
  // The first touch comes too late for the voice.
  resume.mock.lastCall?.[0]()
  // `done` has already cleared the notice's voice, so the callback returns before `play`.
  expect(play).not.toHaveBeenCalled()
})

test('the intro counts down, and shows the pictures of a scene before its title', async () => {
  const notice = new Notice()
  const over = vi.fn()
  notice.countDown(3).then(over)
  await pass(2900)
  expect([notice.countDownNode.text, over.mock.calls.length]).toEqual(['1', 0])
  await pass(150)
  expect(over).toHaveBeenCalled()

  notice.show('unknown', { text: '守护森林', skin: ['a.png', 'b.png'], audio: ['scene1', 'scene2'] })
  await pass(600)
  // Each silent picture stays 500 ms, so at 600 the second one shows, and at 1100 both are over.
  expect([notice.partBG.skin, notice.partBG.visible]).toEqual(['b.png', true])
  await pass(500)
  expect([notice.modeNameNode.text, notice.partBG.visible]).toEqual(['守护森林', false])
})

test('the font is warmed up beside the screen, and leaves', async () => {
  const label = new FontWarmUp()
  // Signs are written every 200 ms up to 3000; the sixteenth step, at 3200, writes the number and
  // leaves.
  await pass(3100)
  expect([stage.child('prepareTtf'), label.x > stage.width]).toEqual([label, true])
  await pass(200)
  expect([label.parent, label.text]).toEqual([undefined, '123,456,789.0'])
})

test('without a shell an alert stands on the stage until it is confirmed', async () => {
  const confirmed = substituteBridge.post('alert', '出错了')
  // `post` adds the box before it first waits, so it is already the top child.
  const box = stage.children.at(-1)
  // The button's middle lies 134 below the stage's: 420 / 2 - 40 - 72 / 2.
  tap(stage.width / 2, 670)
  await confirmed
  expect(box?.destroyed).toBe(true)
})
