/*
 * Gathers the role sheets into one list, in ascending roleId from 1 to 7.
 */
import { taoist, traveler, windElf } from './fighters.ts'
import { cannon, thrower } from './machines.ts'
import { fireMage, iceMage } from './mages.ts'

export const roleSheets = [thrower, cannon, traveler, taoist, iceMage, windElf, fireMage]
