/*
 * Collects the sheets of all roles and lists the hits of their skills. Both lookups go by the
 * `roleId` of the sheets, so the order of the list has no meaning.
 */
import { taoist, traveler, windElf } from './roles/fighters.ts'
import { cannon, thrower } from './roles/machines.ts'
import { fireMage, iceMage } from './roles/mages.ts'
import type { RoleSheet } from './roles/sheet.ts'

export const roleSheets = [thrower, cannon, traveler, taoist, iceMage, windElf, fireMage]

export const roleSheet = (roleId: number): RoleSheet | undefined =>
  roleSheets.find(sheet => sheet.roleId === roleId)

const times = (count: number, key: string): string[] => Array(count).fill(key)

/** The keys of the hits that a skill, counted from 0, lands on the monster that it aims at. */
export function blowsOf(roleId: number, skill: number, clones = 0): string[] {
  // Skills count from 0 but hit keys from 1: skill 2 of the thrower gives 'hit-3' three times.
  const own = `hit-${skill + 1}`
  // The traveler's own hit and one more for each clone: two clones make 'hit-1', 'hit-2-1',
  // 'hit-2-1'.
  const strike = ['hit-1', ...times(clones, 'hit-2-1')]
  // Built anew for each call, because the entries depend on the skill and the clones. With fewer
  // than three clones the traveler's second skill lands nothing here.
  const blows: Record<number, string[][] | undefined> = {
    [thrower.roleId]: [1, 2, 3, 4].map(count => times(count, own)),
    [cannon.roleId]: [[own], [own, own], [own]],
    [traveler.roleId]: [strike, clones < 3 ? [] : strike, [clones ? `hit-3-${clones}` : 'hit-1']],
    [taoist.roleId]: [[own], [own, 'hit-thunder'], [own, 'hit-thunder']],
    [iceMage.roleId]: [times(10, own), [own, 'hit-2-2'], [own, own]],
    [windElf.roleId]: [[own], [own], [own]],
    [fireMage.roleId]: [[own], [own], times(10, 'hit-3-2')],
  }
  return blows[roleId]?.[skill] ?? []
}
