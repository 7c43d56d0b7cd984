/*
 * Puts the students' roles on the points of the castle board and keeps their names, lives and
 * aiming positions up to date. Creating a role first removes the student's former one, then enters
 * the new container and position under the user id, hides the point's mark and, for the own
 * student, builds the skill panel. Pictures load later, so measuring is repeated by timers while
 * the role is already in use. Changes to the lives pass through the name label's mark and end in a
 * check that retires the own student when none are left.
 */
import { roleRow } from '#common/castle/catalogue'
import { log } from '#common/log'
import { Label, type Sprite, timers } from '#stage'
import { rankRow } from '../../state/ranking.ts'
import { $_RANK, $_USER, isOutOfLives, livesLeft, type RankRow, StudentRankList } from '../../state/round.ts'
import { clearCastleSkillCDStorage } from '../../state/skillStorage.ts'
import { BulletManager } from '../BulletManager.ts'
import type { RoleContainer } from '../Roles/RoleContainer.ts'
import { RoleFactory } from '../Roles/RoleFactory.ts'
import { isOwn } from '../Roles/reports.ts'
import { SkillBox } from '../skill/SkillBox.ts'
import { CastleMonsters } from './CastleMonsters.ts'
import { LivesMark } from './LivesMark.ts'
import { standingAt } from './Monster.ts'
import type { PointMark } from './PointMark.ts'

/** How often, and after how many milliseconds, the board looks whether a role's pictures have come. */
const looking = { times: 50, pause: 100 }

/** How far a role's picture reaches below its point; nothing while it can't be measured. */
function footOffset(container: RoleContainer): number | undefined {
  try {
    const { y, width, height } = container.measuredBounds()
    // The distance from the container's origin to the lower edge of its picture: bounds from y 300
    // with height 130 around a container at 400 give 30. An empty picture or a container off the
    // board gives undefined, which makes the caller try again.
    return container.parent && width > 0 && height > 0 ? y + height - container.y : undefined
  } catch (error) {
    log.warn('获取角色bounds失败，将重试:', error)
    return undefined
  }
}

/** The castle board with the students' roles on it. */
export class CastleRoles extends CastleMonsters {
  readonly bulletManager: BulletManager = new BulletManager(this.gameBox, this)
  readonly userRoleContainers = new Map<number, RoleContainer>()
  /** By point id. */
  readonly pointLightCircles = new Map<number, PointMark>()
  skillBox: SkillBox | undefined

  /** Takes the place of the student's role so far. */
  createUserRole(userId: number, roleId: number, pointId: number): void {
    const row = roleRow(roleId)
    const point = this.findPointSpriteByIndex(pointId)
    // Checked before anything is removed, so an unknown role or point leaves the student's present
    // role standing.
    if (!row || !point) {
      log.warn(...(row ? ['点位不存在:', pointId] : ['角色不存在:', roleId]))
      return
    }
    this.removeUserRole(userId)
    // The point's place is given within the point box, while the role goes into the game box, so
    // it is translated to the box's parent.
    const { x, y } = this.pointBox.toParent(point)
    const container = RoleFactory.createRole(roleId, row, this).createRoleContainer(userId, pointId, x, y)
    this.setupRoleCommonElements(container, userId)
    this.userRoleContainers.set(userId, this.gameBox.addChild(container))
    this.waitForRoleAnimationAndGetBounds(container, userId, x, y)
    this.pointLightCircles.get(pointId)?.set({ visible: false })
    if (isOwn({ userId })) this.initSkillBox(roleId)
  }

  /** Everybody anew, as the ranking knows them. */
  renderAllUserRoles(): void {
    // Everybody goes before anybody comes, so a student whom the ranking lists without a role
    // loses the old one too.
    for (const userId of [...this.userRoleContainers.keys()]) this.removeUserRole(userId)
    for (const { id, gameInfo } of StudentRankList) {
      // Ids of 0 count as not chosen.
      if (gameInfo?.roleId && gameInfo.pointId) this.createUserRole(id, gameInfo.roleId, gameInfo.pointId)
    }
  }

  findUserRoleContainer(userId: number): RoleContainer | undefined {
    return this.userRoleContainers.get(userId)
  }

  findPointSpriteByIndex(pointId: number): Sprite | undefined {
    // Point ids count from 1 among the children named s1 or s2, so id 3 is the third of these and
    // other children don't shift the count. Id 0 finds nothing.
    return this.pointBox.children.filter(({ name }) => name === 's1' || name === 's2')[pointId - 1]
  }

  protected removeUserRole(userId: number): void {
    const container = this.userRoleContainers.get(userId)
    if (!container) return
    container.roleInstance.destroy()
    container.destroy()
    this.userRoleContainers.delete(userId)
    this.userRolePositions.delete(userId)
    // A page that catches up may have placed the point's next holder already.
    const { pointId } = container.dataSource
    // The student's own entry is deleted by now, so a match means another student stands on this
    // point and its mark has to stay hidden.
    const isTaken = [...this.userRoleContainers.values()].some(other => other.dataSource.pointId === pointId)
    this.pointLightCircles.get(pointId)?.set({ visible: !isTaken })
  }

  /** The role can aim at once; how far its picture reaches below its point is added when that has come. */
  waitForRoleAnimationAndGetBounds(container: RoleContainer, userId: number, x: number, y: number): void {
    // This object goes into the map at once and measure later writes offsetY into it. Putting a
    // new object in the map instead would leave the roles aiming with the old figures.
    const position = standingAt(x, y)
    this.userRolePositions.set(userId, position)
    const measure = (isLastTry: boolean): void => {
      const offset = footOffset(container)
      // A failed measurement is repeated a single time after 100 milliseconds; if that fails as
      // well, the offset is 0.
      if (offset === undefined && !isLastTry) timers.once(looking.pause, container, measure, [true])
      else position.offsetY = offset ?? 0
    }
    const look = (looks: number): void => {
      // A role without an animation counts as arrived, since there is nothing to wait for.
      if (container.roleAnimation?.arrived !== false) measure(false)
      else if (looks < looking.times) timers.once(looking.pause, container, look, [looks + 1])
      else log.warn('角色动画加载超时，使用默认bounds')
    }
    timers.later(container, look, [0])
  }

  /** The student's name over the role. */
  setupRoleCommonElements(container: RoleContainer, userId: number): void {
    const row = rankRow(userId)
    // A user missing from the ranking gets no label, and without a label updateUserNameWithHearts
    // adds no lives either.
    if (!row) return
    container.nameLabel = container.addChild(new Label()).set({
      x: -100,
      y: -110,
      width: 200,
      height: 30,
      align: 'center',
      valign: 'middle',
      // Over the figures of attacks and moods, which come later.
      zOrder: 1,
      fontSize: 20,
      color: '#FFFFFF',
      stroke: 2,
      strokeColor: '#000000',
      text: row.name,
    })
    this.updateUserNameWithHearts(container, row)
  }

  /** Keeps presses on a role from dragging the scene. */
  setupRoleInteraction(container: RoleContainer): void {
    const cover = (isLastTry: boolean): void => {
      const body = container.roleAnimation?.measuredBounds()
      if (!body?.width && !isLastTry) timers.once(looking.pause, container, cover, [true])
      else {
        // While the picture has no width, a square of 50 around the origin takes the presses, so
        // the role can still be touched.
        container.hitRect = body?.width ? body : { x: -25, y: -25, width: 50, height: 50 }
        container.on('mousedown', this, press => press.stop())
      }
    }
    timers.once(looking.pause, container, cover, [false])
  }

  // Lives

  updateAllUsersHearts(): void {
    for (const row of StudentRankList) {
      const container = this.userRoleContainers.get(row.id)
      if (container) this.updateUserNameWithHearts(container, row)
    }
    // The loop passes over students who have no role on the board; this catches the own student
    // among them.
    this.checkOwnLives()
  }

  updateUserNameWithHearts(container: RoleContainer, row: RankRow): void {
    const { nameLabel } = container
    // A round whose heart setting is 0 or less is played without lives and shows no marks.
    if ($_RANK.heart <= 0 || !nameLabel) return
    // An existing mark is looked for first, so that repeated updates change it and don't add
    // another.
    const mark = container.child<LivesMark>('heartsContainer') ?? container.addChild(new LivesMark(nameLabel))
    mark.show(livesLeft(row))
    if (isOwn({ userId: row.id })) this.checkOwnLives()
  }

  override hasQuestions(): boolean {
    const row = rankRow()
    // False needs an own row in the ranking with no lives left; as long as there is no such row,
    // questions go on.
    return !(row && isOwn({ userId: row.id }) && isOutOfLives(row))
  }

  private checkOwnLives(): void {
    // One update of all hearts can come here twice, so showing the tip and retiring must bear
    // being repeated.
    if (this.hasQuestions()) return
    this.centerTipBox.visible = true
    this.getGameAction()?.retire()
  }

  // The own student's skills

  initSkillBox(roleId = this.ownRoleId()): void {
    // The old panel goes even if no role id is found, so the skills of a former role don't stay on
    // the screen.
    this.skillBox?.destroy()
    this.skillBox = undefined
    if (!roleId) log.warn('无法获取角色ID，无法初始化技能面板')
    else {
      this.skillBox = new SkillBox(RoleFactory.skillsOf(roleId), $_USER.id)
      ;(this.exam ?? this).addChild(this.skillBox).set({ left: 30, bottom: 30, zOrder: 4 })
    }
  }

  clearSkillCDStorage(): void {
    clearCastleSkillCDStorage()
  }

  private ownRoleId(): number | undefined {
    // The role standing on the board goes before the one in the ranking, which serves when no
    // container has been made yet.
    return this.userRoleContainers.get($_USER.id)?.roleId ?? rankRow()?.gameInfo?.roleId
  }
}
