/*
 * Checks how a practice key selects levels and parts, how runs of templates turn into levels, and
 * how robots are filled in. The helpers build the smallest templates and parts that the functions
 * accept.
 */
import { expect, test } from 'vitest'
import type { PracticePart } from '../../state/round.ts'
import { applySubRankSliceToLevelAndParts, runsOf, setTemplateIndex } from './levels.ts'
import { practiceOf, readKey } from './presets.ts'
import { renameRobotPlayers, updateTestStudentInfo } from './robots.ts'

const template = (id: string, more: object = {}) => ({ group: id, id, ...more })
const ids = (...names: string[]) => names.map(name => template(name))
const part = (temIndex: number): PracticePart => ({ templates: template('watch'), qparams: {}, temIndex })
/**
 * Two parts share run 0; runs 1 and 2 have one each.
 */
const parts = [0, 0, 1, 2].map(part)
const runs = (list: readonly PracticePart[]) => list.map(({ temIndex }) => temIndex)

// The key's last number picks a level, counted from 1. With 2, only that level's part stays and
// its run is counted from 0 again; 0 and 9 name no level, so everything stays.
test.each([
  ['p-133-80-2', ['听心算'], [0], 0],
  ['p-133-80-0', ['看心算', '听心算', '心算马拉松'], [0, 0, 1, 2], 0],
  ['p-133-80-9', ['看心算', '听心算', '心算马拉松'], [0, 0, 1, 2], 0],
  ['p-133-85-1', ['闪电心算'], [0, 0, 1, 2], 0],
  ['p-150-144-2', ['数码秒记+看心算'], [0, 1], 0],
  ['p-150-140-0', ['看心算', '珠译数', '数码秒记'], [0, 0, 1, 2], 0],
  ['p-133-99', [], [0, 0, 1, 2], 5.05],
  ['p-7-99', [], [0, 0, 1, 2], 15],
  ['s-133-80', [], [0, 0, 1, 2], 15],
])('the practice %s', (demokey, names, left, minutes) => {
  const { gameSettings, parts: asked } = practiceOf(readKey(demokey), parts)
  expect(gameSettings.levelSettings?.set.map(({ levelName }) => levelName)).toEqual(names)
  expect(runs(asked)).toEqual(left)
  expect(gameSettings).toMatchObject({ timeLimit: minutes, timeLimitMode: minutes > 0 })
})

// Both parts come in with run 0; only the score of 5 moves the second one to run 1 and level 2.
test('the two levels of one kind are told apart by what a question is worth', () => {
  const worth = (score?: number) => ({ ...part(0), templates: template('light', { score }) })
  const { parts: asked } = practiceOf(readKey('p-152-133'), [worth(), worth(5)])
  expect(asked.map(({ templates }) => templates.levelIndex)).toEqual([1, 2])
  // Each level gets its fresh questions from its own part.
  expect(runs(asked)).toEqual([0, 1])
})

// A template that comes back after another one starts a new run, so the last "watch" is run 2.
test('templates in a row make runs, and runs make levels', () => {
  expect(runsOf(ids('watch', 'watch', 'listen', 'watch'))).toEqual([0, 0, 1, 2])
  const set = [1, 2].map(temCount => ({ levelName: '', minute: 1, second: 0, temCount }))
  // Level 2 covers runs 1 and 2, which become 0 and 1.
  expect(runs(applySubRankSliceToLevelAndParts(set, 2, parts).parts)).toEqual([0, 1])
  // The runs are 0, 0, 1, 2, 3, 3. Run 3 lies beyond both levels and falls to the last, while the
  // final template keeps the level it brought along.
  const levels = setTemplateIndex([...ids('a', 'a', 'b', 'c', 'd'), template('d', { levelIndex: 1 })], set)
  expect(levels.map(({ levelIndex }) => levelIndex)).toEqual([1, 1, 2, 2, 2, 1])
  expect(setTemplateIndex(ids('a', 'b'), []).map(({ levelIndex }) => levelIndex)).toEqual([1, 1])
})

test('robots get names and points, and are ready in the end; the student stays as she is', () => {
  const student = {
    id: 1,
    name: 'Mia',
    score: -1,
    group: 1,
    groupName: '',
    mobile: '',
    avatar: '',
    ready: false,
    linkAndReady: false,
  }
  // Both are copies, so the untouched original can serve as the expected value.
  const players = [{ ...student }, { ...student, robot: 'T' }]
  renameRobotPlayers(players)
  updateTestStudentInfo(players, 10)
  expect(players).toMatchObject([
    student,
    { name: expect.stringMatching(/^\p{Script=Han}{2,3}$/u), ready: true },
  ])
  // The robot started with the student's -1, so this holds only if its points were replaced.
  expect(players[1].score).toBeGreaterThanOrEqual(0)
})
