import { settings } from '#common/settings'

/** The portraits that a student can choose from, by number; the first is everybody's at the start. */
export const presetAvatars = [1, 2, 3, 4, 5, 6, 7].map(
  number => `${settings.avatarBaseUrl || '.'}/avatar/robot/avatar_${number}.png`,
)
