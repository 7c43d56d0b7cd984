/** Where a role or a monster stands. */
export interface EntityPosition {
  baseX: number
  baseY: number
  /** Height above the ground, and how fast it grows. */
  offsetZ: number
  velocityZ: number
  /** From the base point to the drawn feet. */
  offsetX: number
  offsetY: number
}

export interface EnemyData {
  tid: number
  name: string
  avatar: string
  moveAni: string
  intro: string
  hp: number
  maxhp: number
  atk: number
  /** Scene pixels a second, without any status. */
  speed: number
  offsetZ: number
  initialDistance: number
}

/** The sounds that a board keeps for its roles, and their keys. */
export const effectSounds = {
  thunderSound: 'thunder',
  hit3Sound: 'hit3',
  storeSound: 'store',
  storeHitSound: 'storehit',
  shootSound: 'shoot',
  boomSound: 'boom',
  hitSound: 'hit',
  hit2Sound: 'hit2',
  iceballSound: 'iceball',
  icemagicSound: 'icemagic',
  fireSound: 'fire',
  fire2Sound: 'fire2',
  fireboomSound: 'fireboom',
} as const

export type EffectSound = keyof typeof effectSounds
