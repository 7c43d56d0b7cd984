/** A group of a contest. All play the same two parts; they differ in who sets the pace. */
export interface ContestGroup {
  groupId: number
  title: string
  /** 0 plays alone, 2 in a team, 3 on the synchronised stage. */
  groupType: 0 | 2 | 3
  /** How many simulated rivals take part beside `demo` and `demo2`. */
  rivals: number
}

export const contestGroups = {
  ordinary: { groupId: 7000, title: '心算个人赛', groupType: 0, rivals: 10 },
  team: { groupId: 7002, title: '心算团队赛', groupType: 2, rivals: 10 },
  stage: { groupId: 7003, title: '心算同步赛', groupType: 3, rivals: 10 },
  crowd: { groupId: 7200, title: '心算同步赛（200人）', groupType: 3, rivals: 198 },
} as const satisfies Record<string, ContestGroup>

/** The accounts that are in every group's ranking from its first reply on. */
export const entrants = [2001, 2002]

/** How the questions of each part are made: small sums, then some that fill the screen. */
export const contestParts = [
  { from: 'custom', type: 'plus,minus', qcount: 5, place1: 4 },
  { from: 'custom', type: 'plus,minus,multiply', qcount: 5, place6: 3, op1: 6, op2: 4 },
] as const
