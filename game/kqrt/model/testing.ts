/** Questions that share a setting. */
export interface Block {
  questions: readonly { t?: string; q: string; a: string }[]
  setting: { group: string } & Record<string, unknown>
  /** Counted from 1; by default each block is a part of its own. */
  part?: number
  score?: number
}

export interface ContestOptions {
  /** Milliseconds for each part, or for all; 0 for no limit. */
  timeLimits?: number | readonly number[]
  /** Hearts for each part. */
  lifes?: readonly number[]
  /** Members of the start record, over the usual ones. */
  init?: Readonly<Record<string, unknown>>
}

/** All that a host hands over. */
export interface Contest {
  questions: readonly object[]
  templates: readonly object[]
  bsQuery: object
  init: Readonly<Record<string, unknown>>
}

/** A small contest for a test or the workbench, in the form in which a contest platform describes one. */
export function contestOf(
  blocks: readonly Block[],
  { timeLimits = 300_000, lifes, init }: ContestOptions = {},
): Contest {
  const partOf = blocks.map(({ part }, k) => part ?? k + 1)
  const parts = [...new Set(partOf)]
  return {
    questions: blocks
      .flatMap(({ questions }) => questions)
      .map((question, k) => ({ id: String(k + 1), t: 'plus', qa: question.q.split(','), ...question })),
    templates: blocks.map(({ setting }) => ({ id: setting.group, ...setting })),
    bsQuery: {
      timeLimits: parts.map((_, k) => (typeof timeLimits === 'number' ? timeLimits : timeLimits[k])).join(),
      mode: parts.map(() => 'passLevel').join(),
      qparams: parts.map(part =>
        blocks.filter((_, k) => partOf[k] === part).map(({ score }) => ({ qparam: {}, score })),
      ),
      qcounts: blocks.map(({ questions }) => questions.length).join(),
      viewSet: JSON.stringify({ parts: partOf.join() }),
    },
    init: {
      bsType: 'formal',
      bsId: 1,
      groupId: 1,
      roomId: 1,
      playerId: 1,
      groupName: '低年级组',
      partWaitTime: parts.map(() => 5).join(),
      lifes: JSON.stringify(lifes ?? parts.map(() => 0)),
      ...init,
    },
  }
}
