import type { ExamReply } from '../../model/contract.ts'

export const stripColors = { right: '#34BF3B', wrong: '#FF0000', skipped: '#FEF6D5', open: '#F7F1E1' }

/** The colour of a question that lies behind the student. */
function colorOf(reply: ExamReply | undefined): string {
  if (reply?.r === 'T' || reply?.h.at(-1)?.d === 'T') return stripColors.right
  if (reply?.r === 'F') return stripColors.wrong
  return reply?.r === 'Y' ? stripColors.skipped : stripColors.open
}

/** One colour for each of `count` questions, of which so many are `behind`. A secret verdict looks like a right one. */
export const cellColors = (
  count: number,
  behind: number,
  replies: readonly (ExamReply | undefined)[],
  isSecret: boolean,
): string[] =>
  Array.from({ length: count }, (_, i) => {
    if (i >= behind) return stripColors.open
    return isSecret ? stripColors.right : colorOf(replies[i])
  })
