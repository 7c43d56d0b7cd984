/** Takes the room's blocks of questions into `$_RANK`: each once, in the room's order, whatever the line does. */
import { parseJson } from '#common/read'
import { type QuestionBlock, readQuestionBlocks } from '#common/wire/questions'
import type { RoomDetail } from '#common/wire/room'
import { $_RANK } from './round.ts'
import { appendBlocks } from './roundChanges.ts'

/** Questions that the room has sent, and when by its clock. */
export interface Push {
  blocks: readonly QuestionBlock[]
  time: number
}

/** The room's answer: all blocks that it had at its time. */
type Answer = Pick<RoomDetail, 'questions' | 'servertime'>

/** What has come since the room was asked for all its questions. */
let held: Push[] | undefined
/** The blocks that its last answer has brought, as texts, and when that was made. */
let last = { blocks: [] as string[], time: 0 }

const textsOf = (blocks: readonly QuestionBlock[]): string[] => blocks.map(block => JSON.stringify(block))
const blocksOf = ({ questions }: Answer): QuestionBlock[] => readQuestionBlocks(parseJson(questions))

/** The room is asked for its questions: what comes from now on must wait for the answer. */
export function holdPushes(): void {
  held ??= []
}

/** Gives the blocks that are new, and stand at the end of the list now. */
export function takePush(push: Push): readonly QuestionBlock[] {
  held?.push(push)
  if (held) return []
  const isKnown = (text: string) => push.time <= last.time && last.blocks.includes(text)
  const texts = textsOf(push.blocks)
  const blocks = push.blocks.filter((_, k) => !isKnown(texts[k]))
  appendBlocks(blocks)
  return blocks
}

/** Nobody waits for an answer any more. */
export function releasePushes(): void {
  const pushes = held ?? []
  held = undefined
  for (const push of pushes) takePush(push)
}

/** Whether an answer holds all that the room had sent before. */
export function isComplete(answer: Answer): boolean {
  const known = textsOf(blocksOf(answer))
  const sent = (held ?? []).filter(({ time }) => time <= answer.servertime)
  return sent.flatMap(({ blocks }) => textsOf(blocks)).every(text => known.includes(text))
}

/** Completes the list with the room's answer, and with what has come since. Gives the blocks that are new. */
export function catchUp(answer: Answer): readonly QuestionBlock[] {
  const known = $_RANK.questions.length
  const missed = blocksOf(answer).slice(known)
  last = { blocks: textsOf(missed), time: answer.servertime || Number.POSITIVE_INFINITY }
  appendBlocks(missed)
  releasePushes()
  return $_RANK.questions.slice(known)
}
