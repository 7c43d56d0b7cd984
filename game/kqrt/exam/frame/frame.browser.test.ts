/*
 * Opens an exam in a real browser at four viewport sizes with three numbers of hearts, and checks
 * that the parts of its header keep apart. For each question the header's nodes are turned into
 * named boxes in stage coordinates, which are then compared in pairs. Overlaps gather in one list
 * that must end up empty. Posting, saving of live data and sound are mocked, so a run needs
 * neither their replies nor a player.
 */
import { afterAll, beforeAll, expect, test, vi } from 'vitest'
import { page } from 'vitest/browser'
import { Button, type Sprite, stage, TextInput } from '#stage'
import { Sound } from '#stage/sound'
import { GApi } from '../../GApi/GApi.ts'
import { Game } from '../../Game.ts'
import { prepareGames } from '../../games/testing.ts'
import { screenAdaptOf, screenScaleOf } from '../../model/screenClass.ts'
import { type Block, contestOf } from '../../model/testing.ts'
import { SApi } from '../../SApi/SApi.ts'
import type { Exam } from '../Exam.ts'
import { openExam, skipIntro } from '../testing.ts'

vi.spyOn(GApi, 'post').mockResolvedValue(undefined)
vi.spyOn(SApi, 'saveRankLiveData').mockResolvedValue({})
vi.spyOn(Sound.prototype, 'play').mockImplementation(() => {})

beforeAll(() => prepareGames())
// The viewport outlasts a test, so the last small size would otherwise stay set.
afterAll(() => page.viewport(1920, 1080))

interface Area {
  left: number
  top: number
  right: number
  bottom: number
}

function areaOf(...nodes: Sprite[]): Area {
  const corners = nodes.flatMap(node => [
    node.toStage({ x: 0, y: 0 }),
    node.toStage({ x: node.width, y: node.height }),
  ])
  const [xs, ys] = [corners.map(({ x }) => x), corners.map(({ y }) => y)]
  // Without nodes the minima are Infinity and the maxima -Infinity, so such an area meets nothing.
  return { left: Math.min(...xs), right: Math.max(...xs), top: Math.min(...ys), bottom: Math.max(...ys) }
}

/** Pictures and lines of text have empty edges. */
const edge = 8

/**
 * Only the vertical overlap has a tolerance: a box ending at 100 doesn't meet one that starts at
 * 92, but meets one at 91.
 */
const meet = (a: Area, b: Area): boolean =>
  a.left < b.right && b.left < a.right && a.top + edge < b.bottom && b.top + edge < a.bottom

/** What a view has at the top of the screen at any time of its questions. */
function header(exam: Exam): [string, Area][] {
  const view = exam.template?.ui as unknown as Record<'gearBox' | 'keyboardNode', Sprite | undefined>
  const { gearBox, keyboardNode } = view
  const keys = keyboardNode?.children.filter(key => key instanceof Button || key instanceof TextInput) ?? []
  return [
    ['title', areaOf(exam.modeNameNode)],
    ['clock', areaOf(exam.timeNodeBG)],
    ['hearts', areaOf(...exam.loveBox.children.filter(({ visible }) => visible))],
    ...(gearBox && exam.template?.id !== 'listen'
      ? gearBox.children.map((gear): [string, Area] => ['gears', areaOf(gear)])
      : []),
    ...keys.map((key): [string, Area] => ['keys', areaOf(key)]),
  ]
}

const views = ['watch', 'watchBead', 'listen', 'light', 'beadToDigit', 'memory', 'clearScreen']
/**
 * One question for each event, so an event's index serves as the question's index in exam.go.
 */
const events: Block[] = [...views, 'reactionCount', 'alphabetMemory'].map(group => ({
  questions: [{ t: 'plus', q: '12,5', a: '17' }],
  setting: { group },
}))

test.each([
  [1920, 1080],
  [1280, 800],
  [1024, 768],
  [844, 390],
])('nothing in the header lies on anything else at %i × %i', async (width, height) => {
  await page.viewport(width, height)
  // The stage must have taken the new width before an exam is laid out on it.
  await expect.poll(() => stage.deviceWidth).toBe(width)
  Game.screenAdapt = screenAdaptOf(screenScaleOf(width, height))
  const faults: string[] = []
  for (const [hearts, groupName] of [
    [3, '低年级组'],
    [5, '小学三年级提高B组'],
    [10, '低年级组'],
  ] as const) {
    const exam = openExam(contestOf(events, { lifes: events.map(() => hearts), init: { groupName } }))
    for (const [index, { setting }] of events.entries()) {
      exam.go(index)
      await skipIntro(exam)
      const areas = header(exam)
      for (const [k, [name, area]] of areas.entries()) {
        // The slice compares each pair once. Boxes of the same name, such as neighbouring keys,
        // may touch.
        const others = areas.slice(k + 1).filter(([other, its]) => other !== name && meet(area, its))
        faults.push(...others.map(([other]) => `${setting.group}, ${hearts} hearts: ${name} on ${other}`))
      }
    }
    exam.destroy()
  }
  expect(faults).toEqual([])
})
