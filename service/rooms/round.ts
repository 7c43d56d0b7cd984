import { isAskedAgain, pointsFor } from '#common/answers'
import type { QuestionBlock, TemplateSetting } from '#common/wire/questions'
import { type ExamQuestion, screenSize } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { isUnderWay, type RankPushEntry, type RoundResultEntry } from '#common/wire/room'
import { Refused } from '../refused.ts'
import type { Player, Round } from './types.ts'

export function newRound(id: number, number: number, members: number[], blocks: QuestionBlock[]): Round {
  const round: Round = { id, number, status: 'INIT', startedAt: 0, blocks: [], players: [] }
  round.players = members.map(userId => ({
    userId,
    ready: false,
    score: 0,
    right: 0,
    wrong: 0,
    answers: [],
    list: [],
    finished: false,
    lastAnswerAt: 0,
  }))
  for (const block of blocks) addBlock(round, block)
  return round
}

/** Puts more questions at the end of everybody's list. */
export function addBlock(round: Round, block: QuestionBlock): void {
  const first = questionCount(round)
  round.blocks.push(block)
  for (const player of round.players) player.list.push(...block.questions.map((_, index) => first + index))
}

export const questionCount = (round: Round): number =>
  round.blocks.reduce((count, block) => count + block.questions.length, 0)

export const isOpen = (round: Round | undefined): round is Round => isUnderWay(round?.status)

export interface Asked {
  question: ExamQuestion
  setting: TemplateSetting
}

/** What stands at a place of the player's list. */
export function askedAt(round: Round, player: Player, place: number): Asked | undefined {
  let index = player.list[place]
  for (const { questions, templates } of round.blocks) {
    if (index < questions.length) return { question: questions[index], setting: templates }
    index -= questions.length
  }
  return undefined
}

/** The place behind the furthest question that the player has answered. */
export function nextPlace(round: Round, player: Player): number {
  const last = player.answers.reduce((furthest, { i }) => Math.max(furthest, i), -1)
  const asked = askedAt(round, player, last)
  return last + (asked ? screenSize(asked.setting) : 1)
}

/** Books an answer; the same place is booked once, however often a page repeats it after a lost connection. */
export function takeAnswer(round: Round, player: Player, answer: Answer, now: number): void {
  if (!isOpen(round)) throw new Refused('这一轮已经结束')
  if (player.answers.some(({ i }) => i === answer.i)) return
  if (player.finished) throw new Refused('你已完成作答')

  const asked = askedAt(round, player, answer.i)
  player.answers.push(answer)
  player.lastAnswerAt = now
  player.finished = answer.isEnd === 'T' || answer.hp === 0
  if (answer.a === 'T') {
    player.right++
    // A placement test answers questions of its own: they are kept, and earn nothing.
    if (asked) player.score += pointsFor(asked.question, asked.setting)
  } else {
    player.wrong++
    if (asked && comesAgain(asked.setting, player, answer.i)) player.list.push(player.list[answer.i])
  }
}

/** Whether the question at this place goes to the end of the player's list once more if it is answered wrong. */
export const comesAgain = (setting: TemplateSetting, { list }: Player, place: number): boolean =>
  isAskedAgain(setting, list.filter(index => index === list[place]).length - 1)

/** Best first: points, right answers, the earlier last answer, the lower id. */
function ranked(players: readonly Player[]): Player[] {
  return [...players].sort(
    (one, other) =>
      other.score - one.score ||
      other.right - one.right ||
      one.lastAnswerAt - other.lastAnswerAt ||
      one.userId - other.userId,
  )
}

const standing = ({ userId, right, wrong, score, answers }: Player) => ({
  userId,
  qright: right,
  qwrong: wrong,
  lastU: answers.at(-1)?.u ?? '',
  score,
})

/** The ranking while the round runs: all players, best first. */
export const ranking = (round: Round): RankPushEntry[] =>
  ranked(round.players).map(player => ({ ...standing(player), i: player.answers.at(-1)?.i ?? 0 }))

/** The final order with the time from the start to each player's last answer, if there is one. */
export const results = (round: Round): RoundResultEntry[] =>
  ranked(round.players).map(player => ({
    ...standing(player),
    usetime: player.lastAnswerAt ? player.lastAnswerAt - round.startedAt : undefined,
  }))
