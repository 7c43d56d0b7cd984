/*
 * Feeds incomplete and malformed records through the readers and pins what each member falls back
 * to. Converted members become 0 or the empty text, optional ones disappear, and lists lose just
 * their broken items.
 */
import { expect, test } from 'vitest'
import { readQuestionBlocks } from './questions.ts'
import { readRoomDetail } from './room.ts'
import { readGameSettings, readMusicSettings } from './settings.ts'

test('settings keep what has the right form; a text that is none gives nothing', () => {
  const levels = { levelCount: 1, grassTime: 5, rule1: 1, set: [{ levelName: '听心算', minute: 1 }] }
  // The text '3' becomes a number for lifeCount, but pathId takes numbers only, so gameExtra is
  // left empty.
  const given = {
    groupCount: 2,
    gameType: 'again',
    contestType: 'circus',
    timeLimitMode: 'yes',
    lifeCount: '3',
    gameExtra: { pathId: '3' },
  }
  expect(readGameSettings(JSON.stringify({ ...given, levelSettings: levels }))).toEqual({
    groupCount: 2,
    gameType: 'again',
    lifeCount: 3,
    gameExtra: {},
    levelSettings: {
      levelCount: 1,
      grassTime: 5,
      minute: 0,
      second: 0,
      rule1: 1,
      loopType: '',
      set: [{ levelName: '听心算', minute: 1, second: 0, temCount: 1 }],
    },
  })
  // The 1 is no boolean and drops out, while bell stays because these records keep unnamed
  // members.
  expect(
    readMusicSettings('{"teacher":{"effects":false},"student":{"mute":true,"effects":1,"bell":false}}'),
  ).toEqual({
    teacher: { effects: false },
    student: { mute: true, bell: false },
  })
  // A questions value of 1 would read as an empty list; the block goes because templates is
  // missing.
  expect([readGameSettings(''), readMusicSettings('{'), readQuestionBlocks([{ questions: 1 }])]).toEqual([
    {},
    undefined,
    [],
  ])
})

test('a block keeps members that nobody knows, and loses only what is broken', () => {
  const questions = [{ q: 12, a: 12, qa: 'x', uid: 7 }, null, ['1']]
  const templates = { group: 'light', time: '800', interval: {}, speed: 'fast', isSame: 1, hint: 'x' }
  // The second block is dropped whole, since group is the one setting without a fallback.
  expect(
    readQuestionBlocks([
      { questions, templates },
      { questions, templates: {} },
    ]),
  ).toEqual([
    {
      questions: [{ q: '12', a: '12', uid: 7 }],
      templates: { group: 'light', id: '', time: 800, speed: 'fast', isSame: true, hint: 'x' },
    },
  ])
})

test('what a room leaves out is empty, and a player may be named either way', () => {
  // toMatchObject lets further members pass, such as the userId that stays beside the uuserId
  // taken from it.
  expect(
    readRoomDetail({ teacher: 5, pkRoundPlayerVOList: [{ userId: '7' }, { uuserId: 8 }] }),
  ).toMatchObject({
    teacher: 5,
    title: '',
    pkRound: 0,
    pkRoundStatus: '',
    stuPlayerVOS: [],
    pkRoundPlayerVOList: [{ uuserId: 7, qtotal: 0, results: '' }, { uuserId: 8 }],
  })
})
