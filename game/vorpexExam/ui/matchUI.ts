import { layout } from '#stage'

/** The kind of question "match" shows nothing yet. */
export const matchUI = layout({ type: 'View', props: { width: 1920, height: 1080 } })
