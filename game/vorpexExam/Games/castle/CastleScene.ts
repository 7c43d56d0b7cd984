/*
 * Sets up the bare castle board: it shows the scenery of the round's path, builds that path from
 * markers in the layout, fits the camera, and handles sounds and the wall's damage. initScene has
 * to run before monsters walk or the wall is hit, because it builds the path and stores the wall's
 * hp and resting place. The wall's hp lives on its image and the panel is drawn from it, so damage
 * counts even while no panel is there.
 */
import { type MonsterPath, type PathId, pathIdOf, pathThrough, placeAt } from '#common/castle/paths'
import { log } from '#common/log'
import { type Image, type Point, type Sprite, stage, timers, tweens } from '#stage'
import { FrequentSound, type Sound } from '#stage/sound'
import { PKgames } from '../../data/PKgames.ts'
import { Game } from '../../Game.ts'
import { soundAddress } from '../../Resource.ts'
import { $_RANK } from '../../state/round.ts'
import { method } from '../../Util/method.ts'
import { CastleUI } from '../../ui/duel/CastleUI.ts'
import { replaceTextAll } from '../../widgets/translation.ts'
import { duelBoard } from '../duelBoard.ts'
import type { Point3 } from '../flight.ts'
import { type BloodInfo, fillBloodBox, hpText, shareOf } from './blood.ts'
import { type EffectSound, effectSounds } from './contract.ts'
import { tints } from './tints.ts'

/** From the wall to the mouth of the cave: so much shows on every screen. */
const fieldWidth = 1909
/** Milliseconds after which an effect no longer belongs to what is seen. */
const longestDelay = 500
/**
 * The wall strays up to 5 to each side at the start of a shake, and less and less until 500
 * milliseconds have passed.
 */
const shake = { duration: 500, reach: 5 }

/** Only the round's own path is built. */
const unbuilt = (total: number): MonsterPath => ({ total, path: [{ x: 1546, y: 132 }] })

/**
 * These names are also the fields that hold the sounds, so a new entry in effectSounds needs a
 * field of the same name in the class.
 */
const effects = Object.keys(effectSounds) as EffectSound[]

/** The castle board without anybody on it: path, wall, camera and sounds. */
export class CastleScene extends duelBoard(CastleUI) {
  readonly gameKey = 0
  readonly difficulty = $_RANK.gameSettings.gameExtra?.difficulty ?? 'normal'
  readonly activePath = pathIdOf($_RANK.gameSettings.gameExtra?.pathId)
  readonly monstersPath: Record<`path${PathId}`, MonsterPath> = {
    path1: unbuilt(1810),
    path2: unbuilt(2398),
    path3: unbuilt(2398),
    path4: unbuilt(2398),
    path5: unbuilt(2398),
  }
  declare readonly cityWall: Image & { hp: number; maxHp: number }
  /**
   * The width of the wall's bar at full hp; the bar's other widths are shares of it.
   */
  userBloodOriginalWidth = 350

  readonly colorFilterHit = tints.hit
  readonly colorFilterSelected = tints.selected
  readonly colorFilterCold = tints.cold
  readonly colorFilterSlow = tints.slow

  thunderSound?: Sound
  hit3Sound?: Sound
  storeSound?: Sound
  storeHitSound?: Sound
  shootSound?: Sound
  boomSound?: Sound
  hitSound?: Sound
  hit2Sound?: Sound
  iceballSound?: Sound
  icemagicSound?: Sound
  fireSound?: Sound
  fire2Sound?: Sound
  fireboomSound?: Sound

  /**
   * Shaking starts from this place and not from where the wall is at the moment, so the jolts
   * don't add up and carry it away.
   */
  private wallRest: Point = { x: 0, y: 0 }

  /** Holds the round's points, and their marks. */
  get pointBox(): Sprite {
    return this[`userPointBox_${this.activePath}`]
  }

  get path(): MonsterPath {
    return this.monstersPath[`path${this.activePath}`]
  }

  protected initScene(): void {
    const { activePath, roleSelectTimeBox, centerTipBox } = this
    // Path 1 has a background to itself; the others share the second one and each lays its own
    // path picture over it.
    this[activePath === 1 ? 'bg_1' : 'bg_2'].visible = true
    if (activePath !== 1) this[`path_${activePath}`].visible = true
    roleSelectTimeBox.set({ width: stage.width, visible: true })
    centerTipBox.width = stage.width
    for (const box of [roleSelectTimeBox, centerTipBox, this.modeCheckBox]) replaceTextAll(box)
    this.roleChooseBox.zOrder = 2
    this.cave01.zOrder = 10_000
    // The mask lies above the cave, and the points lie above the mask so that they stand out while
    // students choose.
    this.circleMask.zOrder = 10_001
    this.pointBox.set({ zOrder: 10_002, visible: true })
    this.cityWall.hp = this.cityWall.maxHp = 100
    // Taken before anything can shake the wall; taken in the middle of a shake, it would make a
    // crooked place the resting one.
    this.wallRest = { x: this.cityWall.x, y: this.cityWall.y }
    this.initToggles()
    this.initMonstersPath()
    this.initMapScroll()
  }

  // The path

  initMonstersPath(id: PathId = this.activePath): void {
    const box = this[`moveBox_${id}`]
    // The markers' places are relative to their box, so the box's own place is added: a marker at
    // 20, 30 in a box at 100, 50 becomes 120, 80. Their order in the box is the order of the walk.
    const path = pathThrough(box.children.map(({ x, y }) => ({ x: x + box.x, y: y + box.y })))
    this.monstersPath[`path${id}`] = path
    log.debug('[Castle] 总路程', path.total)
  }

  getPositionByDistance(distance: number): Point | undefined {
    return placeAt(this.path, distance)
  }

  getMonsterSpawnPoint(): Point3 {
    // A path without points gives 0, 0, so callers get a point in each case.
    const { x = 0, y = 0 } = this.path.path.at(0) ?? {}
    return { x, y, z: 0 }
  }

  // The camera

  initMapScroll(): void {
    // A stage narrower than the field shrinks the scene to fit, half of 1909 giving 0.5, while a
    // wider one leaves it at 1.
    this.placeScene(Math.min(1, stage.width / fieldWidth))
    this.on('mousedown', this, this.onMouseDown)
  }

  focusOnPosition(x: number, y: number, duration?: number): void {
    this.focusOnPositionTween(x, y, duration)
  }

  // The sounds

  initEffectsMusic(): void {
    for (const name of effects) {
      const sound = new FrequentSound({ src: [soundAddress(effectSounds[name])] })
      // A sound that fails to load is logged and the game goes on.
      this[name] = sound.on('loaderror', reason => log.warn('[Castle] 音效加载失败:', reason))
    }
  }

  playEffect(name: EffectSound): void {
    if (!method.checkAllowToPlay('effects')) return
    // A browser may hold the page's sound back until the first touch: the fight so far must not sound all at once.
    const due = timers.time
    // A call made at 10,000 still sounds at 10,499 but no longer at 10,500. The field is read when
    // the callback runs, so a sound cleaned up in the meantime stays silent.
    Game.audioResume(() => timers.time - due < longestDelay && this[name]?.play())
  }

  override cleanupAllAudio(): void {
    super.cleanupAllAudio()
    for (const name of effects) {
      // Listeners are taken off before unloading, and the emptied field lets a late playEffect
      // find nothing.
      this[name]?.off().unload()
      this[name] = undefined
    }
  }

  // The wall

  /** Without damage the wall only shakes. */
  hitCityWall(damage = 0): void {
    const wall = this.cityWall
    if (damage > 0) {
      // Stops at 0: a wall with 30 hp hit for 45 has 0 left, not -15.
      wall.hp = Math.max(0, wall.hp - damage)
      this.updateCityWallBlood(wall.hp, wall.maxHp)
    }
    timers.everyTick(this, this.shakeWall, [timers.time])
  }

  updateCityWallBlood(hp: number, maxHp: number): void {
    const panel = this.getGameAction()
    // The loss is already stored on the wall, and initUserBloodWidth draws the bar from there once
    // a panel exists.
    if (!panel) return
    fillBloodBox(panel.userBloodBox, { hpText: hpText(hp, maxHp) })
    const width = this.userBloodOriginalWidth * shareOf(hp, maxHp)
    // An older tween would go on pulling the bar towards its former width. With a share of 0.4 the
    // new goal is 140 of 350.
    tweens.stopAll(panel.userBlood)
    if (width !== panel.userBlood.width) tweens.to(panel.userBlood, { width }, 300)
  }

  initUserBloodWidth(): void {
    const bar = this.getGameAction()?.userBlood
    if (!bar) return
    tweens.stopAll(bar)
    // Set at once and without a tween, so a bar shown for the first time begins at the right
    // width.
    bar.width = this.userBloodOriginalWidth * shareOf(this.cityWall.hp, this.cityWall.maxHp)
  }

  /** Fills and shows one of the panel's two boxes: the left one is the wall's. */
  setBlood(info: BloodInfo, side?: string): void {
    // Whatever is not 'left', a missing side included, means the enemy's box.
    const box = this.getGameAction()?.[side === 'left' ? 'userBloodBox' : 'enemyBloodBox']
    if (!box) return
    fillBloodBox(box, info)
    box.visible = true
  }

  /** The lives have a mark of their own. */
  formatNameWithHearts(name: string, _left?: number, _all?: number): string {
    return name
  }

  protected showWall(): void {
    const { hp, maxHp } = this.cityWall
    const [{ name, avatar }] = PKgames[this.gameKey].building
    this.setBlood({ hpText: hpText(hp, maxHp), nameText: this.formatNameWithHearts(name), avatar }, 'left')
    this.initUserBloodWidth()
  }

  private shakeWall(since: number): void {
    // Falls evenly with time: after 250 of 500 milliseconds the reach is 2.5, and from 500 on it
    // is 0.
    const reach = shake.reach * Math.max(0, 1 - (timers.time - since) / shake.duration)
    const jolt = () => reach * (2 * Math.random() - 1)
    this.cityWall.x = this.wallRest.x + jolt()
    this.cityWall.y = this.wallRest.y + jolt()
    // Comes after the wall has been placed: with a reach of 0 both jolts are 0, so the last step
    // leaves it exactly at rest.
    if (reach === 0) timers.clear(this, this.shakeWall)
  }
}
