/*
 * Prints the first fourteen rows as lines of one label. It keeps the caller's array rather than a
 * copy, so after a change in place `renewData` brings the text up to date.
 */
import { Box, Label } from '#stage'
import type { RankedStudent } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'

/** The live ranking at the left edge. */
export class Rank01 extends Box {
  private readonly label = this.addChild(new Label())

  constructor(private readonly rows: readonly RankedStudent[]) {
    super()
    Object.assign(this.label, { fontSize: 24, leading: 12, color: $_color.baseLabelColor })
    this.renewData()
  }

  renewData(): void {
    const lines = this.rows.slice(0, 14).map(({ rank, name, score }) => `${rank}  ${name}  ${score}`)
    this.label.text = lines.join('\n')
  }
}
