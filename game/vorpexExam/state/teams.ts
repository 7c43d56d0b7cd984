/** Colour of each team, in team order, with the name that a team without its own is called by. */
const teams = [
  ['#2196F3', '蓝'],
  ['#F44336', '红'],
  ['#29a618', '绿'],
  ['#FF9800', '橙'],
  ['#9C27B0', '紫'],
  ['#E91E63', '粉'],
  ['#3F51B5', '青'],
  ['#795548', '棕'],
  ['#607D8B', '灰'],
  ['#1d00ff', '深蓝'],
] as const

export const GroupColor: readonly string[] = teams.map(([color]) => color)
export const GroupColorToName: Readonly<Record<string, string>> = Object.fromEntries(teams)

/** Teams are counted from 1; there are colours for ten. */
export const groupColorOf = (group: number): string => GroupColor[(group - 1) % GroupColor.length]

export const colorNameOf = (group: number): string => GroupColorToName[groupColorOf(group)]

/** Of a team that has no name of its own; in Chinese, unless `translate` is given. */
export const groupNameOf = (group: number, translate = (text: string) => text): string =>
  translate(colorNameOf(group)) + translate('队')
