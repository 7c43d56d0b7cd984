/*
 * Draws the robot from a pose, in layers of SVG text. Each limb is drawn hanging from its own
 * joint and then turned and moved into place; the trunk leans as one group above the legs, and
 * lift and stretch act on the whole. The head can also be drawn alone in other colours. A run is a
 * series of poses worked out from a phase.
 */
import { clear, darker, lighter, palette } from './colour.ts'
import { plainCross, plainTick } from './signs.ts'
import { at, ball, circle, down, ellipse, path, rect, stroke } from './svg.ts'

export interface RobotPose {
  /** Angles of the two arms in degrees: 0 hangs down, 90 points outwards, 180 up. */
  arms?: [number, number]
  /** Angles of the two legs, positive to the right. */
  legs?: [number, number]
  /** 0 looks at us, 1 to the right. */
  turn?: number
  /**
   * Degrees for arms, body and head together; the legs do not lean.
   */
  lean?: number
  eyes?: 'happy' | 'open' | 'sad' | 'shut' | 'dizzy'
  /**
   * Without a sign the chest shows the bead as well.
   */
  chest?: 'tick' | 'cross' | 'bead'
  /** How far the antenna hangs to the side. */
  droop?: number
  /** Below 1 it crouches, above it stretches. */
  stretch?: number
  /** Height above the ground. */
  lift?: number
}

/** A moment of its run to the right; a step lasts from phase 0 to 1. */
export function running(phase: number): RobotPose {
  // At phase 0 the legs are 42 degrees apart and the feet are down; at 0.25 the legs meet and the
  // lift is 16; at 0.5 the legs have changed places. Phase 1 equals phase 0, so the run can loop.
  const [swing, lift] = [Math.cos(phase * 2 * Math.PI), Math.abs(Math.sin(phase * 2 * Math.PI))]
  return {
    turn: 1,
    lean: 9,
    lift: lift * 16,
    legs: [swing * 42, -swing * 42],
    arms: [swing * 60, swing * 60],
  }
}

const shell = '#eef3fb'
/**
 * Used for trunk and arms; head works out its own shade from the colours it is given.
 */
const shade = '#b9c6dc'
const joint = '#7d8db0'
const { orange, cyan, leaf, berry, gold } = palette

/** Colours of a robot that is not the usual white one with orange ears. */
export interface RobotColours {
  shell: string
  ears: string
}

/** The small robot that leads through the lessons, 430 high; its feet stand on 0, 0. */
export function robot(pose: RobotPose = {}): string {
  const { arms = [20, 20], legs = [0, 0], turn = 0, lean = 0, stretch = 1, lift = 0 } = pose
  // Later parts cover earlier ones: the left arm lies behind the body, the right arm in front of
  // it, and the head hides the top of the neck.
  const trunk = [
    arm(-72, -178, -1, arms[0]),
    rect(-78, -206, 156, 148, 54, darker(shade, 0.25)),
    rect(-78, -210, 156, 146, 54, down('#ffffff', shell, shade)),
    chest(turn * 16, pose.chest),
    arm(72, -178, 1, arms[1]),
    rect(-32, -226, 64, 26, 10, joint),
    head(turn, pose.eyes ?? 'open', pose.droop ?? 0),
  ]
  const body = at(0, -lift, leg(-34, legs[0]) + leg(34, legs[1]) + at(0, 0, trunk.join(''), { turn: lean }))
  // Width changes against height: a stretch of 0.64 makes the robot 1.25 times as wide. Scaling
  // starts from 0, 0, so the feet keep to the ground when lift is 0.
  return at(0, 0, body, { scaleX: 1 / Math.sqrt(stretch), scaleY: stretch })
}

/** Its head alone, 232 wide from -372 up to -220. */
export function head(
  turn: number,
  eyes: RobotPose['eyes'],
  droop: number,
  colours: RobotColours = { shell, ears: orange },
): string {
  const shift = turn * 30
  const shade = darker(colours.shell, 0.2)
  // The right ear is painted before the shell and left out from a turn of 0.5. The left one is
  // painted over the shell and slides from -118 to -92 as the head turns.
  const ear = (x: number): string =>
    rect(x - 15, -318, 30, 62, 14, down(lighter(colours.ears, 0.25), darker(colours.ears, 0.1)))
  // The tip sinks by the same amount to either side: a droop of 1 or -1 puts it at 52 or -52 and
  // lowers it from -412 to -378.
  const tip = { x: droop * 52, y: -412 + Math.abs(droop) * 34 }
  return [
    stroke(`M0 -364Q${droop * 8} -398 ${tip.x} ${tip.y}`, joint, 9),
    circle(tip.x, tip.y, 16, ball(lighter(gold, 0.5), gold, orange)),
    turn < 0.5 ? ear(118) : '',
    rect(-116, -368, 232, 152, 66, darker(shade, 0.2)),
    rect(-116, -372, 232, 150, 66, down(lighter(colours.shell, 0.7), colours.shell, shade)),
    ear(-118 + turn * 26),
    rect(-88 + shift, -342, 176 - turn * 10, 96, 44, '#16233f'),
    rect(-80 + shift, -337, 160 - turn * 10, 34, 17, clear('#ffffff', 0.1)),
    at(shift * 1.25, -296, face(eyes)),
  ].join('')
}

/**
 * Drawn round 0, 0, with the eyes 38 to each side; head moves the result onto the screen. A
 * missing value gives the open eyes at the end.
 */
function face(eyes: RobotPose['eyes']): string {
  const both = (draw: (x: number) => string): string => draw(-38) + draw(38)
  // The curve dips by half the depth, since the depth only moves its control point: 16 lowers the
  // middle of the mouth by 8.
  const smile = (depth: number): string => stroke(`M-16 18Q0 ${18 + depth} 16 18`, cyan, 7)
  if (eyes === 'happy') return both(x => stroke(`M${x - 17} 6Q${x} -26 ${x + 17} 6`, cyan, 10)) + smile(16)
  if (eyes === 'shut') return both(x => stroke(`M${x - 15} 0H${x + 15}`, cyan, 9)) + smile(10)
  if (eyes === 'dizzy') return both(x => at(x, 0, plainCross(44, cyan, 0.2)))
  if (eyes === 'sad') {
    const brow = stroke('M-58 -16L-30 -26', cyan, 7) + stroke('M58 -16L30 -26', cyan, 7)
    return both(x => ellipse(x, 4, 12, 14, cyan)) + brow + stroke('M-14 28Q0 16 14 28', cyan, 7)
  }
  return both(x => ellipse(x, -2, 14, 19, cyan) + circle(x + 4, -9, 5, '#ffffff')) + smile(12)
}

/**
 * The shift moves panel and mark together, by 16 at a full turn, so that the chest seems to face
 * the same way as the head.
 */
function chest(shift: number, sign: RobotPose['chest']): string {
  const light = sign === 'tick' ? leaf : sign === 'cross' ? berry : '#2b4a78'
  const mark =
    sign === 'tick'
      ? plainTick(62, '#ffffff', 0.21)
      : sign === 'cross'
        ? plainCross(56, '#ffffff', 0.22)
        : bead()
  return [
    rect(-46 + shift, -184, 92, 84, 28, darker(light, 0.45)),
    rect(-40 + shift, -178, 80, 72, 23, down(lighter(light, 0.15), light)),
    at(shift, -142, mark),
  ].join('')
}

const bead = (): string =>
  path('M-26 0L-9 -14H9L26 0L9 14H-9Z', gold, { 'stroke-linejoin': 'round', stroke: gold, 'stroke-width': 5 })

/**
 * Side is -1 for the left arm and 1 for the right, so equal angles spread the arms in opposite
 * directions. The turn goes round the shoulder at x, y.
 */
function arm(x: number, y: number, side: number, angle: number): string {
  const limb = [
    stroke('M0 0V74', darker(shade, 0.2), 34),
    stroke('M0 0V72', shell, 28),
    circle(0, 91, 26, darker(orange, 0.25)),
    circle(0, 88, 26, ball(lighter(orange, 0.4), orange)),
  ]
  return at(x, y, limb.join(''), { turn: -side * angle })
}

/**
 * The sole lies 76 below the hip and the hip 76 above the ground, so an unturned leg stands
 * exactly on 0.
 */
function leg(x: number, angle: number): string {
  const limb = [
    stroke('M0 0V46', joint, 26),
    path('M-30 76Q-32 44 0 44Q36 44 36 76Z', darker(orange, 0.25)),
    path('M-30 70Q-32 42 0 42Q36 42 36 70Z', down(lighter(orange, 0.3), orange)),
  ]
  return at(x, -76, limb.join(''), { turn: -angle })
}
