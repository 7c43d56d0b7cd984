/*
 * Fills the stage with a four-column grid of player rows and hands the whole to the caller, who
 * destroys it.
 */
import { Box, Button, Image, Label, ProgressBar, stage } from '#stage'
import { disc } from './scene.ts'

const rows = 28
const skin = disc(64, '#ffb52e')

/** A screen of about 200 nodes of all kinds: a list of players with pictures, names, points and buttons. */
export function makeScreen(): Box {
  const screen = stage.addChild(new Box())
  // Seven nodes a row, the mask counted, make 196 and the screen itself.
  for (let i = 0; i < rows; i++) {
    const row = screen.addChild(new Box())
    // Row 5 stands at x 480, y 150.
    row.x = (i % 4) * 480
    row.y = Math.floor(i / 4) * 150
    const face = row.addChild(new Image())
    face.skin = skin
    const round = new Box()
    round.draw.circle(32, 32, 30, '#ffffff')
    face.mask = round
    row.addChild(new Label().set({ text: `Player ${i}`, x: 80, fontSize: 32 }))
    row.addChild(new Label().set({ text: String(i * 37), x: 80, y: 50, fontSize: 28, color: '#3fae5a' }))
    row.addChild(new Button().set({ skin, stateNum: 1, label: 'OK', x: 240 }))
    // Values run from 0 to 27 / 28, so no bar is full.
    row.addChild(new ProgressBar().set({ skin, value: i / rows, y: 100, width: 200, height: 20 }))
  }
  return screen
}
