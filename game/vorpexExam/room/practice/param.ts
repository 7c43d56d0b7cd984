/*
 * Reads what session storage holds for a practice and brings it into a checked shape. Each part
 * also gets the number of its run, by which the levels later pick their parts.
 */
import * as v from 'valibot'
import { isRecord, textOf } from '#common/read'
import { sessionData } from '#common/storage'
import { readList, record } from '#common/wire/lenient'
import { templateSetting } from '#common/wire/questions'
import type { PracticePart } from '../../state/round.ts'
import { runsOf } from './levels.ts'

/** What the shell has prepared for a practice. */
export interface PracticeParam {
  parts: PracticePart[]
  roomName: string
  userName: string
  avatar: string
}

const storedPart = record({ qparams: v.record(v.string(), v.unknown()), templates: templateSetting })

/** Nothing for a page that was opened without one. */
export function readPracticeParam(): PracticeParam | undefined {
  const param = sessionData.read('vorpexGameParam')
  if (!isRecord(param)) return undefined
  const { parts, roomName, userName, avatar } = param
  const stored = readList(storedPart, parts)
  // Runs are counted over the list just read, not the raw one, so that index i means the same part
  // in both.
  const runs = runsOf(stored.map(({ templates }) => templates))
  return {
    parts: stored.map((part, i) => ({ ...part, temIndex: runs[i] })),
    roomName: textOf(roomName),
    userName: textOf(userName),
    avatar: textOf(avatar),
  }
}
