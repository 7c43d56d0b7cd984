import * as v from 'valibot'
import { isRecord, textOf } from '#common/read'
import { sessionData } from '#common/storage'
import { readList, record } from '#common/wire/lenient'
import { templateSetting } from '#common/wire/questions'
import type { PracticePart } from '../../state/round.ts'
import { runsOf } from './levels.ts'

/** What the shell has prepared for a practice. */
interface PracticeParam {
  parts: PracticePart[]
  roomName: string
  userName: string
  avatar: string
}

type StoredPart = Omit<PracticePart, 'temIndex'>

const storedPart = record({ qparams: v.record(v.string(), v.unknown()), templates: templateSetting })

/** For a page without a practice: eight easy sums. */
const easyPart: StoredPart = {
  qparams: { from: 'custom', type: 'plus,minus', qcount: 8, place1: 5 },
  templates: { group: 'watch', id: 'watch', time: 4000 },
}

export function readPracticeParam(): PracticeParam {
  const param = sessionData.read('vorpexGameParam')
  const { parts, roomName, userName, avatar } = isRecord(param) ? param : {}
  const given = readList(storedPart, parts)
  const stored = given.length > 0 ? given : [easyPart]
  const runs = runsOf(stored.map(({ templates }) => templates))
  return {
    parts: stored.map((part, i) => ({ ...part, temIndex: runs[i] })),
    roomName: textOf(roomName),
    userName: textOf(userName),
    avatar: textOf(avatar),
  }
}
