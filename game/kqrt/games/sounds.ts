/** The effects that the games share. */
export const sounds = {
  tap: 'sounds/click.mp3',
  right: 'sounds/right.mp3',
  wrong: 'sounds/wrong.mp3',
  warning: 'sounds/selectWarning.mp3',
}
