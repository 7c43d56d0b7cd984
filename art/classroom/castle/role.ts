import { clear } from '../../draw/colour.ts'
import { type PersonLook, type PersonPose, person } from '../../draw/person.ts'
import { at, ellipse } from '../../draw/svg.ts'

/** On the ground under a figure of full size. */
export const shadow = ellipse(0, -2, 104, 16, clear('#1d3b24', 0.28))

/** A role's figure in a frame of 400 by 400, with room for what it holds at its right. */
export const stand = (look: PersonLook, pose: PersonPose): string =>
  at(180, 388, shadow + person(look, pose), { scale: 0.82 })

/** Where its feet stand in that frame. */
export const foot: [number, number] = [0.45, 0.97]

/** A bust of 110 by 100 for the role cards and the rows. */
export const portrait = (look: PersonLook, held: string, holdTurn = 0): string =>
  at(46, 139, person(look, { arms: [16, 96], holds: held, holdTurn }), { scale: 0.34 })
