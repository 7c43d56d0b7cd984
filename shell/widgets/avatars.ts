import { settings } from '#common/settings'

/** Absolute also for the app's own pictures: the service hands the chosen address to other pages. */
const base = settings.avatarBaseUrl || new URL('.', document.baseURI).href.slice(0, -1)

/** The portraits that a student can choose from, by number; the first is everybody's at the start. */
export const presetAvatars = [1, 2, 3, 4, 5, 6, 7].map(number => `${base}/avatar/robot/avatar_${number}.png`)
