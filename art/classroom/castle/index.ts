/*
 * Joins the pictures and the animations of the castle game's drawing modules into two flat lists,
 * so a module that brings both has to be spread into both.
 */
import { effectAnimations, effectPictures } from './effects.ts'
import { fluteGirlAnimations, fluteGirlPictures } from './fluteGirl.ts'
import { groundPictures } from './ground.ts'
import { impactAnimations, impactPictures } from './impacts.ts'
import { machineAnimations, machinePictures } from './machines.ts'
import { magePictures } from './mages.ts'
import { monsterAnimations, monsterPictures } from './monsters.ts'
import { priestAnimations, priestPictures } from './priest.ts'
import { wandererAnimations, wandererPictures } from './wanderer.ts'

/** Everything of the game in which the class defends its city wall. */
export const castlePictures = [
  ...groundPictures,
  ...monsterPictures,
  ...machinePictures,
  ...wandererPictures,
  ...priestPictures,
  ...fluteGirlPictures,
  ...magePictures,
  ...effectPictures,
  ...impactPictures,
]

/**
 * Ground and mages stand only among the pictures, since they are imported without animations.
 */
export const castleAnimations = [
  ...monsterAnimations,
  ...machineAnimations,
  ...wandererAnimations,
  ...priestAnimations,
  ...fluteGirlAnimations,
  ...effectAnimations,
  ...impactAnimations,
]
