import type { PointKind } from '#common/castle/catalogue'
import { Animation, Image, type Sprite, timers } from '#stage'
import { clearTween } from '../../Util/tween.ts'
import { layer } from '../BulletManager.ts'
import type { EffectSound } from '../castle/contract.ts'
import { type Point3, targetOf } from '../flight.ts'
import type { SkillDef } from '../skill/counting.ts'
import { type AimMode, aim, livingBodies, type MonsterBody } from './aiming.ts'
import type { Footing, RoleBoard } from './board.ts'
import { animation, perform, stand } from './figures.ts'
import { type LandingPoint, type PlacedRole, RoleContainer } from './RoleContainer.ts'
import { inReach } from './reach.ts'
import { isOwn, reportAction, reportHit } from './reports.ts'
import type { AttackRow, FigureRow, RoleSheet } from './sheets/sheet.ts'
import { hitOf } from './sheets/sheet.ts'
import { arrivalOf, type BulletSpec, launch, pierce, volleyGap } from './shots.ts'

const moods = { error: 'tempErrorAnimation', success: 'tempSuccessAnimation' } as const

/** What all roles share. Making one draws and starts nothing: the board also makes them just to read their cards. */
export abstract class BaseRole implements PlacedRole {
  static readonly sheet: RoleSheet

  static getSkills(this: { sheet: RoleSheet }): SkillDef[] {
    // biome-ignore lint/complexity/noThisInStatic: each role class has a sheet of its own
    return this.sheet.skills.map(skill => ({ ...skill }))
  }

  declare readonly roleId: number
  declare readonly roleName: string
  declare readonly roleAvatar: string
  declare readonly roleIntro: string
  declare readonly allowChooseIn: readonly PointKind[]
  declare readonly atk: number
  declare readonly splashRadius: number
  declare readonly maxSplashTargets: number
  declare readonly elfConfig: readonly FigureRow[]
  declare readonly aniConfig: readonly AttackRow[]
  readonly nameLabelOffsetX = 0
  readonly nameLabelOffsetY = 0
  /** Nodes that go with the role. */
  readonly specialEffects: Sprite[] = []
  roleContainer: RoleContainer | undefined
  /** A wall role's machine. */
  mainAnimation: Animation | undefined
  /** The idle figure, and the one that takes its place during an attack. */
  elfAnimation: Animation | undefined
  attackAnimation: Animation | undefined
  /** The animations of its shots. */
  protected readonly shots: readonly string[] = []
  private gone = false

  constructor(
    _roleId: number,
    _row: object | undefined,
    readonly gameInstance: RoleBoard,
  ) {
    const { skills: _, ...fields } = new.target.sheet
    Object.assign(this, fields)
  }

  /** No timer of a destroyed owner runs, so none outlives the board. */
  get destroyed(): boolean {
    return this.gone || this.roleContainer?.destroyed === true
  }

  createRoleContainer(userId: number, pointId: number, x: number, y: number): RoleContainer {
    const { allowChooseIn, atk, splashRadius, maxSplashTargets, nameLabelOffsetX, nameLabelOffsetY } = this
    const roleData = {
      id: this.roleId,
      name: this.roleName,
      avatar: this.roleAvatar,
      intro: this.roleIntro,
      allowChooseIn,
      atk,
      splashRadius,
      maxSplashTargets,
      nameLabelOffsetX,
      nameLabelOffsetY,
      haself: true,
      elf: this.elfConfig,
      ani: this.aniConfig,
    }
    const container = new RoleContainer(this, roleData, userId, pointId)
    this.roleContainer = container
    stand(container, { x, y })
    this.elfAnimation = container.roleAnimation = container.addChild(this.figure(this.row('normal'), true))
    this.equip(container)
    // So that the first tear and the first shot are seen.
    for (const { url } of [...this.elfConfig, ...this.aniConfig]) Animation.preload(url)
    for (const url of this.shots) Animation.preload(url)
    return container
  }

  abstract playAttackAnimation(container: RoleContainer, hitKey?: string, landingPoint?: LandingPoint): void

  playErrorAnimation(container: RoleContainer, loop = false): void {
    this.showMood(container, 'error', loop)
  }

  playSuccessAnimation(_container: RoleContainer): void {}

  canFire(_skill: number): boolean {
    return true
  }

  createAnimation(url: string, loop: boolean, offsetX: number, offsetY: number, scale = 1): Animation {
    return animation(url, loop, offsetX, offsetY, scale)
  }

  createImage(url: string, x: number, y: number, scale = 1): Image {
    return new Image().set({ skin: url, x, y, scaleX: scale, scaleY: scale })
  }

  getStartPoint(container: RoleContainer, _roleId: number, hitKey: string, lift = 0): Point3 | undefined {
    const { baseX = container.x, baseY = container.y } = this.footing(container) ?? {}
    const { bulletOffsetX = 0, bulletOffsetY = 0 } = this.attackRow(hitKey) ?? {}
    return { x: baseX + bulletOffsetX, y: baseY, z: lift - bulletOffsetY }
  }

  /** Leads a walking monster by the time that the shot takes. */
  getTargetPoint(
    container: RoleContainer,
    _roleId: number,
    mode: AimMode,
    spec?: BulletSpec,
    arrival = spec && arrivalOf(spec),
  ): Point3 {
    return aim(this.gameInstance, container, mode, arrival)
  }

  /** For blows, which follow their monster by themselves. */
  getTargetPoint2(container: RoleContainer, _roleId: number, mode: AimMode, _distance?: number): Point3 {
    return aim(this.gameInstance, container, mode)
  }

  /** The shot is on its own from now on: it lands also when the role has gone. */
  fireProjectileBullet(
    container: RoleContainer,
    roleId: number,
    hitKey: string,
    spec: BulletSpec,
    landed?: (point: Point3) => void,
  ): void {
    const land = (point: Point3): void => {
      this.handleBulletLanding(container, roleId, container.roleData, point.x, point.y, point.z, hitKey)
      this.showLanding(hitKey, point)
      landed?.(point)
    }
    if (spec.shootType === 'thunder') land(targetOf(spec))
    else if (spec.shootType !== 'through') launch(this.gameInstance.bulletManager, spec, land)
    else
      pierce(this.gameInstance, spec, this.attackRow(hitKey), (monster, point) => {
        if (isOwn(container)) reportHit([monster], hitOf(this, this.aniConfig, hitKey))
        landed?.(point)
      })
  }

  handleBulletLanding(
    container: RoleContainer,
    _roleId: number,
    roleData: RoleContainer['roleData'],
    x: number,
    y: number,
    z: number,
    hitKey: string,
  ): void {
    if (!isOwn(container)) return
    const hit = hitOf(roleData, roleData.ani, hitKey)
    const reached = this.findMonstersInSplashRange(x, y, z, hit.splashRadius, hit.maxSplashTargets)
    reportHit(
      reached.map(({ monster }) => monster),
      hit,
    )
  }

  findMonstersInSplashRange(
    x: number,
    y: number,
    z: number,
    radius: number,
    maxTargets: number,
  ): MonsterBody[] {
    return inReach({ x, y, z }, livingBodies(this.gameInstance), radius, maxTargets)
  }

  /** Plays once over the monsters, and is gone. */
  playBoomAnimation({ url, offsetX, offsetY }: FigureRow, x: number, y: number, scale = 1): void {
    const boom = this.createAnimation(url, false, x + offsetX, y + offsetY, scale)
    boom.zOrder = y + layer.burst
    this.gameInstance.gameBox.addChild(boom).once('complete', boom, boom.destroy)
  }

  gameStudentActionSend(userId: number, actionType: string, landingPoint: LandingPoint): void {
    reportAction({ userId, actionType, landingPoint })
  }

  /** Nothing that the role has set going runs after this. The board destroys the container. */
  destroy(): void {
    this.gone = true
    clearTween(this)
    for (const effect of this.specialEffects.splice(0)) effect.destroy()
    const { roleContainer } = this
    for (const node of roleContainer ? [roleContainer, ...roleContainer.children] : [])
      clearTween(node.offAll('complete'))
  }

  /** Adds what the role has beside its idle figure. */
  protected abstract equip(container: RoleContainer): void

  /** What is seen and heard where a shot lands. */
  protected showLanding(_hitKey: string, _point: Point3): void {}

  protected attackRow(key: string): AttackRow | undefined {
    return this.aniConfig.find(row => row.key === key)
  }

  /** A row that the role is known to have. */
  protected row(key: string): AttackRow {
    const row = this.elfConfig.find(row => row.key === key) ?? this.attackRow(key)
    if (!row) throw new Error(`The role ${this.roleId} has no row "${key}"`)
    return row
  }

  protected figure({ url, offsetX, offsetY, scale }: FigureRow, loop = false): Animation {
    return this.createAnimation(url, loop, offsetX, offsetY, scale)
  }

  /** None until the board has measured the role. */
  protected footing({ userId }: RoleContainer): Footing | undefined {
    return this.gameInstance.userRolePositions.get(userId)
  }

  /** Lets the other pages replay an attack, if it is the own student's. */
  protected announce(container: RoleContainer, key: string, point: LandingPoint): void {
    if (isOwn(container)) this.gameStudentActionSend(container.userId, key, point)
  }

  protected sound(name: EffectSound): void {
    this.gameInstance.playEffect(name)
  }

  protected after(ms: number, run: () => void): void {
    timers.once(ms, this, () => run())
  }

  /** The first shot leaves at once. */
  protected volley(count: number, fire: (index: number) => void): void {
    for (let index = 0; index < count; index++) this.after(index * volleyGap, () => fire(index))
  }

  /** A mood stands in for the idle figure while it plays. */
  protected showMood(container: RoleContainer, mood: keyof typeof moods, loop = false): void {
    if (!this.elfAnimation) return
    const field = moods[mood]
    container[field]?.destroy()
    this.hideIdle()
    container[field] = container.addChild(this.figure(this.row(mood), loop))
    container[field].once('complete', this, () => {
      container[field]?.destroy()
      container[field] = undefined
      this.moodEnded()
    })
  }

  protected moodEnded(): void {
    this.showIdle()
  }

  protected hideIdle(): void {
    this.elfAnimation?.set({ visible: false }).stop()
  }

  protected endPose(): void {
    this.attackAnimation?.set({ visible: false })
    this.showIdle()
  }

  /** Unless something else still stands in for it: a role is never seen twice. */
  protected showIdle(): void {
    const { elfAnimation, attackAnimation, roleContainer } = this
    if (elfAnimation && !roleContainer?.showsMood && !attackAnimation?.visible) perform(elfAnimation, true)
  }
}
