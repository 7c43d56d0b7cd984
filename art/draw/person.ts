import { darker, lighter } from './colour.ts'
import { figure } from './emoji.ts'
import { at, circle, down, ellipse, path, rect, stroke } from './svg.ts'

export interface PersonLook {
  /** Head from the Fluent set, with colours swapped. */
  head: string
  recolour?: Record<string, string>
  clothes: string
  trousers?: string
  shoes?: string
  /** Clothes that reach the feet. */
  robe?: boolean
  belt?: string
  /** Drawn on the head, in the head's own measure of 32 by 32. */
  hat?: string
  /** Drawn behind everything, from the middle of the back. */
  back?: string
}

export interface PersonPose {
  /** Angles of the two arms in degrees: 0 hangs down, 90 points outwards, 180 up. */
  arms?: [number, number]
  /** Angles of the two legs, positive to the right. */
  legs?: [number, number]
  lean?: number
  /** Tilt of the head. */
  nod?: number
  stretch?: number
  lift?: number
  mood?: 'glad' | 'sad' | 'shout' | 'asleep'
  /** Drawn in the right hand, upright unless turned, however the arm points. */
  holds?: string
  holdTurn?: number
  /** How far the hem of a robe swings. */
  sway?: number
}

export const skin = '#ffd7c2'

/** A child-like figure with a large head, 400 high; its feet stand on 0, 0. */
export function person(look: PersonLook, pose: PersonPose = {}): string {
  const { arms = [18, 18], legs = [0, 0], lean = 0, nod = 0, stretch = 1, lift = 0 } = pose
  const { clothes, trousers = darker(clothes, 0.45), shoes = '#5a3a28' } = look
  const feet = look.robe ? ellipse(-26, -8, 24, 12, shoes) + ellipse(28, -8, 24, 12, shoes) : ''
  const held = pose.holds ? at(0, 84, pose.holds, { turn: arms[1] + (pose.holdTurn ?? 0) }) : ''
  const upper = [
    at(0, -150, look.back ?? ''),
    arm(-50, -1, arms[0], clothes),
    look.robe ? robe(clothes, pose.sway ?? 0) : shirt(clothes),
    look.belt ? rect(-57, -104, 114, 16, 6, look.belt) : '',
    arm(50, 1, arms[1], clothes, held),
    at(0, -176, head(look, pose.mood), { turn: nod }),
  ]
  const lower = look.robe ? feet : leg(-26, legs[0], trousers, shoes) + leg(26, legs[1], trousers, shoes)
  return at(0, -lift, lower + at(0, 0, upper.join(''), { turn: lean }), {
    scaleX: 1 / Math.sqrt(stretch),
    scaleY: stretch,
  })
}

function head(look: PersonLook, mood: PersonPose['mood'] = 'glad'): string {
  const face = look.recolour?.[skin] ?? skin
  const patch = ellipse(16, 23.2, 4.6, 2.3, face)
  const mouths = {
    glad: '',
    sad: patch + stroke('M13.6 24.2Q16 21.8 18.4 24.2', '#990838', 1),
    asleep: [12.3, 19.7]
      .map(
        x =>
          ellipse(x, 17.6, 2.5, 2.3, face) +
          stroke(`M${x - 1.8} 17.6Q${x} 19.6 ${x + 1.8} 17.6`, '#5a3a28', 0.8),
      )
      .join(''),
    shout: patch + ellipse(16, 23.4, 2.4, 2.9, '#7a1030'),
  }
  const body = figure(look.head, look.recolour) + mouths[mood] + (look.hat ?? '')
  return at(-124, -220, body, { scale: 7.75 })
}

const shirt = (colour: string): string =>
  path(
    'M-44 -184Q0 -196 44 -184Q62 -130 58 -72Q0 -56 -58 -72Q-62 -130 -44 -184Z',
    down(lighter(colour, 0.2), colour),
  )

function robe(colour: string, sway: number): string {
  const hem = `M-44 -184Q0 -196 44 -184Q58 -110 ${82 + sway} -14Q${sway} 8 ${-82 + sway} -14Q-58 -110 -44 -184Z`
  return (
    path(hem, down(lighter(colour, 0.2), colour)) +
    stroke(`M0 -180Q${sway / 3} -90 ${sway} -4`, darker(colour, 0.2), 5)
  )
}

function arm(x: number, side: number, angle: number, colour: string, held = ''): string {
  const limb = [
    held,
    stroke('M0 0V58', darker(colour, 0.12), 30),
    circle(0, 82, 17, skin),
    stroke('M0 55V62', darker(colour, 0.22), 32),
  ]
  return at(x, -166, limb.join(''), { turn: -side * angle })
}

function leg(x: number, angle: number, trousers: string, shoes: string): string {
  const limb = stroke('M0 0V52', trousers, 30) + path('M-20 80Q-22 56 0 56Q30 58 34 80Z', shoes)
  return at(x, -80, limb, { turn: -angle })
}
