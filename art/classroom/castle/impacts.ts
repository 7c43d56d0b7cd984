/*
 * Draws the marks of three heavy hits as SVG text and makes flipbook animations of them. Each hit
 * becomes a list of frame bodies drawn round the middle of its picture; frames and packed turn the
 * list into pictures of one atlas, and the animations ask for these by the same prefix. So a
 * change to the number of bodies must be matched in the skins call.
 */
import { clear } from '../../draw/colour.ts'
import { at, circle, ellipse, faded, path, range, round } from '../../draw/svg.ts'
import { type Animation, flipbook, frames, packed, skins } from '../../picture.ts'

/** Things at even turns round 0, 0. */
const ringOf = (count: number, radius: number, thing: (i: number) => string, turn = 0): string =>
  range(count)
    .map(i => at(0, 0, at(0, -radius, thing(i)), { turn: turn + (i * 360) / count }))
    .join('')

/**
 * The tip lies length away from the origin and the tail 4 behind it, so ringOf turns the tip
 * outwards.
 */
const spark = (length: number, colour: string): string => path(`M0 ${-length}L4 0L0 4L-4 0Z`, colour)

/** A cloud of round puffs, hollow when they are small. */
const cloud = (radius: number, puff: number, colour: string, turn = 0): string =>
  ringOf(8, radius, i => circle(0, 0, puff * (i % 2 ? 0.82 : 1), colour), turn)

/**
 * The layers are painted from the back, red, orange, then yellow, and a disc in each fills the
 * hole that its ring of puffs leaves.
 */
const fireCloud = (size: number): string =>
  at(
    0,
    0,
    [
      cloud(42, 27, '#e8451f') + circle(0, 0, 44, '#e8451f'),
      cloud(32, 22, '#ff9d1f', 20) + circle(0, 0, 34, '#ff9d1f'),
      cloud(18, 15, '#ffe066') + circle(0, 0, 22, '#fffbe0'),
    ].join(''),
    { scale: size },
  )

/** A bomb goes off: a flash, a ball of fire, a ring of smoke. */
const explosion = [
  circle(0, 0, 60, round(clear('#fff3a8', 0.9), clear('#ffb52e', 0))) +
    ringOf(10, 16, i => spark(i % 2 ? 30 : 46, '#ffd25e')) +
    circle(0, 0, 24, '#fffbe0'),
  ringOf(10, 58, () => spark(18, '#ffd25e'), 18) + fireCloud(0.85),
  cloud(54, 22, '#7a6c70', 22) + fireCloud(1.02),
  faded(0.8, cloud(54, 22, '#8d8792', 28) + cloud(42, 14, '#ff9d1f', 6)),
  faded(0.45, cloud(63, 13, '#a8a2ac', 34)),
].map(body => at(80, 80, body))

/** A stone strikes: a star, chips and dust. */
const dust = range(4).map(step => {
  const chips = ringOf(
    6,
    18 + step * 9,
    i => path('M-5 3L-2 -5L5 -3L4 4Z', i % 2 ? '#8f8a94' : '#6d6874'),
    15,
  )
  const star =
    step === 0 ? ringOf(8, 6, i => spark(i % 2 ? 20 : 32, '#fff3a8')) + circle(0, 0, 11, '#ffffff') : ''
  // From step 0 to 3 the opacity falls 1, 0.76, 0.52, 0.28; the star stays outside the fading.
  return at(55, 55, faded(1 - step * 0.24, cloud(12 + step * 8, 13 - step * 1.5, '#f3ead6') + chips) + star)
})

/** The giant lands: a wave runs out over the ground. */
const quake = range(5).map(step => {
  // The radius grows from 60 to 144, which with the last puffs of radius 7 still fits the half
  // width of 160.
  const radius = 60 + step * 21
  // The height is 0.45 of the width, so the ring seems to lie flat; the puffs use the same factor
  // to stay on the wave.
  const wave = (size: number, colour: string, width: number): string =>
    ellipse(0, 0, size, size * 0.45, 'none', { stroke: colour, 'stroke-width': width })
  const puffs = range(12).map(i => {
    const turn = (i * Math.PI) / 6
    return circle(Math.cos(turn) * radius, Math.sin(turn) * radius * 0.45 - 6, 15 - step * 2, '#f3ead6')
  })
  const waves = wave(radius, '#ffd25e', 14 - step * 2) + wave(radius * 0.7, '#fffbe0', 8 - step)
  return at(160, 85, faded(1 - step * 0.19, waves + puffs.join('')))
})

const castle = 'img/game/castle'
const thrower = 'img/game/role/thrower'
const traveler = 'img/game/role/traveler'

/** What is seen where something heavy comes down. */
export const impactPictures = [
  ...packed(castle, ...frames(`${castle}/boom`, 160, 160, explosion)),
  ...packed(thrower, ...frames(`${thrower}/dust_`, 110, 110, dust)),
  ...packed(traveler, ...frames(`${traveler}/quake_`, 320, 170, quake)),
]

const centred = (name: string, shown: string[], frames: number, every: number, atlas: string): Animation =>
  flipbook(`pkgames/role/${name}.ani`, shown, { frames, every, atlas, anchor: [0.5, 0.5] })

const boom = centred('cannon/boom', skins(`${castle}/boom`, [1, 2, 3, 4, 5, 5]), 16, 3, castle)

/**
 * The sixth key of boom falls on frame 15, where alpha 0 makes the burst vanish; another spacing
 * than 3 needs another bound here.
 */
export const impactAnimations = [
  { ...boom, keys: boom.keys.map(key => ({ ...key, alpha: key.at < 15 ? 1 : 0 })) },
  centred('storeCar/dust', skins(`${thrower}/dust_`, 4), 8, 2, thrower),
  centred('traveler/quake', skins(`${traveler}/quake_`, 5), 10, 2, traveler),
]
