/*
 * Turns the room's messages into changes on the castle board, and the student's answers into
 * attacks. Each event name leads to a handler that reads the payload through its schema and then
 * acts on monsters, wall or roles with the inherited methods. After a reload or a lost connection
 * the shared `$_gameInfo` takes the place of the messages that were missed. Both ways can begin
 * the game, so `isPlaying` makes sure that it begins once.
 */
import { log } from '#common/log'
import {
  type Attack,
  attack,
  deaths,
  type EntityHit,
  type GameInfo,
  type MonsterMove,
  type MonsterState,
  monsterMove,
  newMonster,
  type RoleChoice,
  roleChoice,
  type StudentAction,
  studentAction,
  wallBlow,
} from '#common/wire/castle'
import { read, readList, type Schema } from '#common/wire/lenient'
import { type Rect, stage } from '#stage'
import { $_gameInfo } from '../socket/castle.ts'
import type { BoardEvents } from '../socket/roomEvents.ts'
import { wsManager } from '../socket/wsManager.ts'
import { takeRole } from '../state/ranking.ts'
import { $_RANK, $_USER } from '../state/round.ts'
import { startRoleSelectAt } from '../state/roundChanges.ts'
import { CastleChoice } from './castle/CastleChoice.ts'
import { runOrder } from './castle/testOrders.ts'
import type { LandingPoint, RoleContainer } from './Roles/RoleContainer.ts'
import { RoleFactory } from './Roles/RoleFactory.ts'
import { isOwn } from './Roles/reports.ts'

/**
 * The role whose hits sound when the service reports them, for other students' roles only.
 */
const windElf = 6
/** A monster may be so many pixels from where the service has it. */
const largestDrift = 5
/** What is to be seen right of the own role, in scene pixels. */
const elbowRoom = 120

/**
 * The payload comes off the network, so it stays `unknown` until a schema has read it.
 */
type EventHandler = (payload?: unknown) => void

/** Does nothing when its payload is missing. */
const told =
  <Data>(schema: Schema<Data>, act: (data: Data) => void): EventHandler =>
  payload => {
    // A payload that yields no data ends here, so the actions below can rely on typed values.
    const data = read(schema, payload)
    if (data) act(data)
  }

/**
 * The board of the castle game, and its side of the game's traffic. It is built up in the folder `castle`: the scene,
 * the monsters, the roles, the choice of roles. The service decides all that counts; the board shows it.
 */
export class Castle extends CastleChoice {
  /**
   * Set in `startGame` and not taken back, so it holds for the rest of this board's life.
   */
  private isPlaying = false

  private readonly events: { readonly [Name in keyof BoardEvents]?: EventHandler } = {
    handleSelectRole: told(roleChoice, choice => this.place(choice)),
    // An info may have begun the game already; a late start must then neither reset the skills nor
    // begin it again.
    handleStart: () => {
      if (this.isPlaying) return
      this.clearSkillCDStorage()
      this.startGame()
    },
    handleCreateMonster: told(newMonster, ({ tid, maxHp, ...values }) => {
      // A monster the board already knows is not created twice. Without a `maxHp` the bar is
      // measured against the hp it arrives with.
      if (!this.monsterById(values.id)) this.createMonsters(tid, { ...values, maxhp: maxHp ?? values.hp })
    }),
    handleMonsterReachWall: told(wallBlow, ({ id, damage }) => {
      // The two steps are independent: a blow counts even if its monster isn't on the board, and a
      // monster is removed even if it does no damage.
      const monster = this.monsterById(id)
      if (monster) this.removeMonster(monster)
      if (damage > 0) this.hitCityWall(damage)
    }),
    handleEntityHit: told(attack, landed => this.showAttack(landed)),
    handleEntityDeath: told(deaths, ({ id }) => {
      for (const monster of this.monsters) if (id.includes(monster.id)) this.killMonster(monster)
    }),
    handleStudentAction: told(studentAction, action => this.replay(action)),
    // This message is a bare list, so its entries are read with `readList` and not through `told`.
    handleMonsterInfo: moves => {
      for (const move of readList(monsterMove, moves)) this.correct(move)
    },
    handleInfo: () => {
      // The start was missed, and with it the new counting of the skills.
      if (!this.isPlaying && $_gameInfo.gameProcess === 'RUNNING') this.clearSkillCDStorage()
      // Has to come after the check above, since it may call `startGame`, which sets `isPlaying`.
      this.catchUp()
    },
    handleMusicSetting: () => this.checkAndUpdateBackgroundMusic(),
  }

  constructor() {
    super()
    this.name = 'Castle_Exam'
    // Called here and not from a base constructor, because `isPlaying` and `events` get their
    // values only after `super()` returns. A game restored earlier would have its `isPlaying` set
    // back to false.
    this.init()
  }

  init(): void {
    this.initScene()
    this.initLightCircle()
    this.initRoleChooseBox()
    RoleFactory.initDefaultRoles()
    this.startRoleSelectTimer()
    this.initBackgroundMusic()
    this.initEffectsMusic()
    if (this.isTeacherView) this.circleMask.visible = false
    // Last, because it may place roles and monsters and even begin the game. That needs the scene,
    // the roles and the running timer, which `startGame` stops.
    this.catchUp()
  }

  /** Ends the choice of roles, and lets the questions begin. */
  startGame(): void {
    // Set before anything else, so that a further start or info doesn't come through here again.
    this.isPlaying = true
    this.exam?.playBegins()
    this.stopRoleSelectTimer()
    this.renderAllUserRoles()
    this.withPanel(panel => {
      startRoleSelectAt(0)
      this.pointBox.visible = false
      for (const mark of this.pointLightCircles.values()) mark.rest()
      this.closeRoleBox()
      this.showWall()
      this.updateAllUsersHearts()
      // Needs the roles drawn above, and the panel for the place of its keypad.
      this.uncoverOwnRole(panel.keyboardBounds)
      void this.handOver(panel)
    })
  }

  /** A student whose role would stand behind the keypad gets the scene moved aside. */
  private uncoverOwnRole(keypad: Rect): void {
    const role = this.userRoleContainers.get($_USER.id)
    if (!role) return
    const { x: sceneX, scaleX } = this.gameBox
    // How far the role and the room beside it reach past the left edge of the keypad, in stage
    // pixels. With the scene at 0 and scale 1, a role at 1300 and a keypad at 1200 give 1300 + 120
    // - 1200 = 220.
    const hidden = sceneX + (role.x + elbowRoom) * scaleX - keypad.x
    // The scene point now shown `hidden` pixels right of the middle is to become the middle, which
    // moves the scene left by that much. On a stage 1920 wide, 220 gives 960 + 220 = 1180.
    if (hidden > 0) this.focusOnPosition((stage.width / 2 - sceneX + hidden) / scaleX, role.y)
  }

  webSocketHandle(name: keyof BoardEvents | `Game_${keyof BoardEvents}`, payload?: unknown): void {
    // The name may come with or without `Game_`; both find the same handler, and a name without a
    // handler is ignored.
    this.events[name.replace('Game_', '') as keyof BoardEvents]?.(payload)
  }

  testOrder(command: string): void {
    runOrder(this, command)
  }

  override destroy(): void {
    // The ids are copied first, so that removing roles can't disturb the walk through the map.
    for (const userId of [...this.userRoleContainers.keys()]) this.removeUserRole(userId)
    this.bulletManager.clear()
    this.skillBox?.destroy()
    super.destroy()
  }

  // Answers and attacks

  /** A right answer is an attack with the best skill that is ready; at a wrong one the role cries. */
  handleStudentAnswer(isRight: boolean, userId: number): void {
    const container = this.userRoleContainers.get(userId)
    if (!container) return
    const skillBox = isOwn({ userId }) ? this.skillBox : undefined
    // Only the own student has a skill box. For others, or when no skill comes back, this is -1.
    const skill = skillBox?.handleAnswer(isRight, index => container.roleInstance.canFire(index)) ?? -1
    if (isRight) {
      skillBox?.skillItemArr[skill]?.releaseSkill()
      // Skills count from 0 and attacks from 1, so skill 1 plays `hit-2`. Both -1 and 0 play
      // `hit-1`, but with -1 no skill is released.
      this.playRoleHitAnimation(container, `hit-${Math.max(skill, 0) + 1}`)
    } else {
      // The role cries here at once; the report is for the other pages, and if it fails that is
      // only logged.
      this.playElfErrorAnimation(container)
      wsManager
        .gameStudentAction({ userId, actionType: 'cry' })
        .catch(error => log.warn('[Castle] cry:', error))
    }
  }

  /** Without a landing point the role aims by itself. */
  playRoleHitAnimation(container: RoleContainer, key: string, landingPoint?: LandingPoint): void {
    // The clones are put in place before the attack starts. Roles without this method skip the
    // step.
    container.roleInstance.updateClonesPosition?.(container)
    container.roleInstance.playAttackAnimation(container, key, landingPoint)
    this.playElfLaughAnimation(container)
  }

  playElfLaughAnimation(container: RoleContainer): void {
    if (container.roleData.haself) container.roleInstance.playSuccessAnimation(container)
  }

  playElfErrorAnimation(container: RoleContainer, loop = false): void {
    if (container.roleData.haself) container.roleInstance.playErrorAnimation(container, loop)
  }

  private replay({ userId, actionType, landingPoint, localTest }: StudentAction): void {
    const container = this.userRoleContainers.get(userId)
    // The own page has played it already.
    if (!container || (isOwn({ userId }) && localTest !== 'T')) return
    if (actionType.startsWith('hit-')) this.playRoleHitAnimation(container, actionType, landingPoint)
    else if (actionType === 'cry') this.playElfErrorAnimation(container)
  }

  private showAttack({ userId, hits }: Attack): void {
    if (this.userRoleContainers.get(userId)?.roleId === windElf && !isOwn({ userId }))
      this.playEffect('hit3Sound')
    for (const hit of hits) this.showHit(hit)
  }

  private showHit({ entityId, damage, statusEffects }: EntityHit): void {
    const monster = this.monsterById(entityId)
    if (!monster) return
    const data = monster.enemyData
    if (damage > 0) {
      // Hp stops at 0: 4 left and a blow of 99 give 0, not -95.
      data.hp = Math.max(0, data.hp - damage)
      this.updateMonsterBloodBar(monster, data.hp, data.maxhp)
      // A monster without hp takes on no further status. It stays on the board until the service
      // reports its death.
      if (data.hp === 0) return
    }
    // Reached without damage too, so a hit can bring a status alone. Whatever else the effect
    // carries, such as a displacement, goes along as options.
    for (const { type, duration, ...options } of statusEffects)
      this.applyMonsterStatus(monster, type, duration, options)
  }

  /**
   * Inside this method `told` is the distance the service reports, and hides the function of that
   * name.
   */
  private correct({ id, distanceWithNoLock: told, currentSpeed }: MonsterMove): void {
    const monster = this.monsterById(id)
    if (!monster || monster.isDying) return
    const { distance, speed } = monster
    if (Math.abs(distance - told) > largestDrift) monster.walkFrom(told)
    // A different speed is only logged, not taken over. The values logged were read before the
    // monster was moved.
    if (currentSpeed === speed) return
    log.error(
      `怪物${id}，移动距离${told}，本地移动距离${distance}，移动速度${currentSpeed}，本地移动速度${speed}，距离差${distance - told}`,
    )
    log.error('速度不同！')
  }

  // Coming back

  /** Brings the board up to the game as the service has it; what is right already stays as it is. */
  restoreGameFromGameInfo(info: GameInfo): void {
    log.info('[Castle] 开始还原游戏信息:', info)
    const { gameProcess, gameUsers = [], settleMonsterInfoList = [], cityWallHp, cityWallMaxHp } = info
    // Either value may come alone; the other then stays as it is.
    if (cityWallHp !== undefined || cityWallMaxHp !== undefined) {
      this.cityWall.hp = cityWallHp ?? this.cityWall.hp
      this.cityWall.maxHp = cityWallMaxHp ?? this.cityWall.maxHp
      this.showWall()
    }
    // Drops users who lack an id, a role or a point, such as those who have not chosen yet.
    for (const choice of gameUsers.filter(({ userId, roleId, pointId }) => userId && roleId && pointId)) {
      const held = this.userRoleContainers.get(choice.userId)?.dataSource
      // A role is built again only if it or its point differs, so an unchanged one keeps its
      // container and its animation.
      if (held?.roleId !== choice.roleId || held.pointId !== choice.pointId) this.place(choice)
      if (choice.userId === $_USER.id) this.circleMask.visible = false
    }
    if (gameProcess === 'RUNNING') {
      this.restoreMonsters(settleMonsterInfoList)
      if (!this.isPlaying) this.startGame()
    } else if (gameProcess === 'FINISHED') log.info('[Castle] 游戏状态为 FINISHED，游戏已结束')
    log.info('[Castle] 游戏信息还原完成')
  }

  private catchUp(): void {
    const { gameProcess, pkRoundId } = $_gameInfo
    const isUnderWay = gameProcess === 'RUNNING' || gameProcess === 'ROLE_SELECT'
    // An info about another round is ignored. `pkRoundId` is tested by itself too, so that two
    // absent ids don't count as the same round.
    if (isUnderWay && pkRoundId && pkRoundId === $_RANK.roundId) this.restoreGameFromGameInfo($_gameInfo)
  }

  private place(choice: RoleChoice): void {
    takeRole(choice)
    this.createUserRole(choice.userId, choice.roleId, choice.pointId)
  }

  private restoreMonsters(states: readonly MonsterState[]): void {
    // Dying monsters are left out, so that their end can play to its finish although the service
    // no longer lists them.
    const gone = this.monsters.filter(({ id, isDying }) => !isDying && !states.some(state => state.id === id))
    for (const monster of gone) this.removeMonster(monster)
    for (const state of states) {
      const { id, tid, atk, hp = state.hpWithNoLock, speed = state.currentSpeed } = state
      // Compared with undefined because 0 is a valid id.
      if (id === undefined) continue
      const distance = state.distanceWithNoLock ?? state.distance ?? 0
      const monster =
        this.monsterById(id) ??
        this.createMonsters(tid, { id, hp, maxhp: state.maxHp ?? hp, speed, atk, distance })
      // There may be no monster for a tid; the rest of the list still has to be restored.
      if (!monster) continue
      const data = monster.enemyData
      data.hp = hp ?? data.hp
      this.updateMonsterBloodBar(monster, data.hp, data.maxhp)
      // Before the loop, so that the statuses listed by the service are put on a recovered
      // monster.
      monster.recover()
      for (const { type, remainingTime, displacement } of state.effects) {
        if (remainingTime > 0) this.applyMonsterStatus(monster, type, remainingTime, { displacement })
      }
      monster.walkFrom(distance)
    }
  }
}
