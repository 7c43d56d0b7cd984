import { layout } from '#stage'

/** The ranking of teams has no rows of its own yet. */
export const rankGroupItemUI = layout({ type: 'Dialog', props: { width: 1920, height: 1080 } })
