/*
 * Sets up a playable board for tests by filling the shared ranking state, putting a Castle on the
 * stage and replacing two wsManager calls with local ones. Tests place roles, spawn monsters and
 * start attacks; reported hits are recorded and fed back to the board as service messages. The
 * ranking state and wsManager are global, so a newer Arena takes over the replaced calls.
 */
import type { PathId } from '#common/castle/paths'
import { attack, type EntityHit, type StudentAction } from '#common/wire/castle'
import { read } from '#common/wire/lenient'
import { stage, timers } from '#stage'
import { wsManager } from '../../socket/wsManager.ts'
import { fillRanking, initRank } from '../../state/ranking.ts'
import { $_RANK, $_USER, StudentRankList } from '../../state/round.ts'
import { Castle } from '../Castle.ts'
import type { LandingPoint, RoleContainer } from './RoleContainer.ts'

/** A castle board in play, without exam or room. It answers the reported hits as the service would, and lists them. */
export class Arena {
  readonly board: Castle
  readonly actions: (StudentAction & { at: number })[] = []
  /** One list for each report. */
  readonly reports: EntityHit[][] = []
  private readonly began = timers.time

  constructor(pathId: PathId = 1) {
    // Must come before the Castle is built, so the board finds its path and view already set.
    Object.assign($_RANK, { viewPoint: 'student', heart: 0, gameSettings: { gameExtra: { pathId } } })
    fillRanking([])
    this.board = stage.addChild(new Castle())
    this.board.stopRoleSelectTimer()
    this.board.pointBox.visible = this.board.circleMask.visible = this.board.roleSelectTimeBox.visible = false
    wsManager.gameStudentAction = async action => {
      // Times count from the creation of this Arena, not from the start of the timers.
      this.actions.push({ ...action, at: timers.time - this.began })
      return { event: 'GAME_STUDENT_ACTION' }
    }
    wsManager.gameEntityHit = async report => {
      this.apply(report)
      return { event: 'GAME_ENTITY_HIT' }
    }
  }

  get hits(): EntityHit[] {
    return this.reports.flat()
  }

  place(roleId: number, pointId: number, userId = $_USER.id, name = ''): RoleContainer {
    // Adds a ranking entry to the existing ones only when a name is given.
    if (name) fillRanking([...StudentRankList, ...initRank([{ ...$_USER, id: userId, name, robot: '' }], [])])
    this.board.createUserRole(userId, roleId, pointId)
    const container = this.board.findUserRoleContainer(userId)
    if (!container) throw new Error(`The role ${roleId} can't stand on point ${pointId}`)
    return container
  }

  spawn(tid: number, values: Parameters<Castle['createMonsters']>[1]) {
    // The full health defaults to hp, so hp 40 alone gives maxhp 40, but a maxhp in the values
    // wins.
    const monster = this.board.createMonsters(tid, { maxhp: values?.hp, ...values })
    if (!monster) throw new Error(`There is no monster of kind ${tid}`)
    return monster
  }

  attack(container: RoleContainer, key: string, landingPoint?: LandingPoint): void {
    this.board.playRoleHitAnimation(container, key, landingPoint)
  }

  private apply(report: object): void {
    // Fills in the current user unless the report names one; a report that can't be read is
    // dropped unrecorded.
    const told = read(attack, { userId: $_USER.id, ...report })
    if (!told) return
    this.reports.push(told.hits)
    this.board.webSocketHandle('handleEntityHit', told)
    // Looked up after the hits are handled, so their damage counts; monsters already dying are
    // left out so that no death is told twice.
    const fallen = this.board.monsters.filter(({ enemyData, isDying }) => enemyData.hp <= 0 && !isDying)
    this.board.webSocketHandle('handleEntityDeath', { id: fallen.map(({ id }) => id) })
  }
}
