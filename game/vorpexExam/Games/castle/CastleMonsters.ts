/*
 * Brings monsters onto the castle board, walks them along the path, and finds targets for the
 * roles. A new monster joins the catalogue's figures with those from the service, is entered in
 * the list and the lookup maps, and starts walking. One frame handler steps all of them and stops
 * itself when the list is empty. Leaving goes through removeMonster, which keeps the list, the
 * maps, the arrow and the selection in agreement. The searches for a target consider living
 * monsters, and the nearest one is measured from positions stored by user id.
 */
import { enemyRow } from '#common/castle/catalogue'
import { type MonsterStatusSet, type StatusOptions, speedUnder } from '#common/castle/statuses'
import { pick } from '#common/random'
import { type ColorFilter, type Image, type Point, type PointerInfo, type Rect, Sprite, timers } from '#stage'
import { selectionArrow } from '../duelBoard.ts'
import type { Point3 } from '../flight.ts'
import { BloodBar, hpText } from './blood.ts'
import { CastleTables } from './CastleTables.ts'
import type { EnemyData, EntityPosition } from './contract.ts'
import { Monster } from './Monster.ts'

/** What the service says of a new monster; the catalogue tells the rest. */
export type MonsterValues = Partial<Record<'id' | 'hp' | 'maxhp' | 'atk' | 'speed' | 'distance', number>>

/** A new monster gets its bar and takes presses after so long. */
const settling = 100

/** The first of those with the lowest measure. */
function least(monsters: readonly Monster[], measure: (monster: Monster) => number): Monster | null {
  // Starting from null makes an empty list give null. The measure is called again for the best one
  // at each step, so it should be cheap and change nothing.
  return monsters.reduce<Monster | null>(
    (best, each) => (best && measure(best) <= measure(each) ? best : each),
    null,
  )
}

/** The castle board with its monsters. */
export class CastleMonsters extends CastleTables {
  readonly monsterIds = new Map<Monster, number>()
  readonly monsterPositions = new Map<Monster, EntityPosition>()
  readonly monsterSelectedArrows = new Map<Monster, Image>()
  /**
   * A user without an entry here has no place to aim from, and findNearestMonster gives null for
   * him.
   */
  readonly userRolePositions = new Map<number, EntityPosition>()
  /** For monsters that come without an id. */
  monsterIdCounter = 0
  selectedMonster: Monster | undefined
  /** The frame handler that walks them all, while it runs. */
  unifiedUpdateTimer: (() => void) | undefined

  // Coming and going

  createMonsters(tid: number, values: MonsterValues = {}): Monster | undefined {
    const row = enemyRow(tid)
    const body = this.getMonsterSizeFromPKGames({ tid })
    // A kind the catalogue does not know creates nothing, and the caller gets undefined.
    if (!row || !body) return undefined
    const { name, avatar, moveAni, intro } = row
    // The defaults replace values that are missing, not zeros: a monster reported with 0 hp keeps
    // 0 and does not get the row's full hp.
    const { hp = row.hp, maxhp = row.maxhp, atk = row.atk, speed = row.speed, distance = 0 } = values
    const data = {
      tid,
      name,
      avatar,
      moveAni,
      intro,
      hp,
      maxhp,
      atk,
      speed,
      offsetZ: 0,
      initialDistance: distance,
    }
    // The counter moves on when no id was given, so three such monsters in a row on a new board
    // get 0, 1 and 2.
    const monster = new Monster(values.id ?? this.monsterIdCounter++, data, body, this.path)
    // The monster must be on the board before its walk begins, because the frame handler removes
    // each one that has no parent.
    this.monsters.push(this.gameBox.addChild(monster))
    this.monsterIds.set(monster, monster.id)
    this.monsterPositions.set(monster, monster.position)
    this.createMonsterBloodBar(monster, data)
    // Until this runs, the monster has no press handler and can't be selected by a press.
    timers.once(settling, monster, () => {
      monster.hitRect = body
      monster.on('mousedown', this, this.onMonsterClick, [monster])
    })
    this.startMonsterWalk(monster)
    return monster
  }

  killMonster(monster: Monster): void {
    // The monster stays in the list until die calls back, which is why the searches filter by
    // isAlive and presses check isDying.
    monster.die(() => this.removeMonster(monster))
  }

  protected removeMonster(monster: Monster): void {
    const index = this.monsters.indexOf(monster)
    // A monster that is no longer listed gives -1, and splicing at -1 would throw the last monster
    // out of the list instead.
    if (index >= 0) this.monsters.splice(index, 1)
    this.monsterIds.delete(monster)
    this.monsterPositions.delete(monster)
    this.hideMonsterSelectedArrow(monster)
    if (this.selectedMonster === monster) this.selectedMonster = undefined
    // Destroyed last, when the list, the maps and the selection no longer lead to it.
    monster.destroy()
  }

  protected monsterById(id: number | undefined): Monster | undefined {
    return this.monsters.find(monster => monster.id === id)
  }

  // Walking

  startMonsterWalk(monster: Monster): void {
    // The distance lets a monster enter in the middle of the path, as when the page joins a fight
    // already under way.
    monster.walkFrom(monster.enemyData.initialDistance)
    this.startUnifiedUpdateLoop()
  }

  startUnifiedUpdateLoop(): void {
    // One handler serves all monsters, so a second start does nothing. A path of one point, as
    // each is before initMonstersPath has built it, gives no way to walk and starts no handler.
    if (this.unifiedUpdateTimer || this.path.path.length < 2) return
    this.unifiedUpdateTimer = this.walk
    timers.everyTick(this, this.walk)
  }

  stopUnifiedUpdateLoop(): void {
    this.unifiedUpdateTimer = undefined
    timers.clear(this, this.walk)
  }

  /**
   * The monsters keep their places. Starting the walk of a single one sets all of them going
   * again, since they share the handler.
   */
  stopAllMonsterWalk(): void {
    this.stopUnifiedUpdateLoop()
  }

  private walk(): void {
    const { monsters } = this
    if (monsters.length === 0) this.stopUnifiedUpdateLoop()
    // Runs backwards because removeMonster shortens the list. Taking out index 2 of 5 shifts 3 and
    // 4, which have had their step already; running forwards would skip one.
    for (let i = monsters.length - 1; i >= 0; i--) {
      if (monsters[i].parent) monsters[i].step()
      else this.removeMonster(monsters[i])
    }
  }

  // What befalls a monster

  applyMonsterStatus(monster: Monster, type: string, duration: number, options?: StatusOptions): void {
    monster.suffer(type, duration, options)
  }

  /** Has its statuses wear off; each that is laid on starts this by itself. */
  startMonsterStatusUpdate(monster: Monster): void {
    monster.startStatusUpdate()
  }

  /** Makes it hop. */
  hitMonster(monster: Monster, height?: number): void {
    monster.hop(height)
  }

  addMonsterFilter(monster: Monster, key: string, filter: ColorFilter): void {
    monster.tint(key, filter)
  }

  removeMonsterFilter(monster: Monster, key: string): void {
    monster.tint(key, undefined)
  }

  createMonsterBloodBar(monster: Monster, data: EnemyData): void {
    timers.once(settling, monster, () => {
      // A second call for the same monster replaces its bar and does not leave two on top of each
      // other.
      monster.bloodBar?.destroy()
      monster.bloodBar = monster.addChild(new BloodBar(monster.monsterBounds))
      this.updateMonsterBloodBar(monster, data.hp, data.maxhp)
    })
  }

  updateMonsterBloodBar(monster: Monster, hp: number, maxhp: number): void {
    // Before the bar has been made this does nothing; the bar then begins with the figures held in
    // the data given to createMonsterBloodBar.
    monster.bloodBar?.show(hp, maxhp)
  }

  updateMonsterDisplayPosition(monster: Monster): void {
    monster.redraw()
  }

  updateMonsterZOrder(monster: Monster): void {
    monster.redraw()
  }

  // What the roles aim by

  findNearestMonster({ userId }: { userId: number }): Monster | null {
    const role = this.userRolePositions.get(userId)
    if (!role) return null
    // Measured between points on the ground. From a role at 100, 100 a monster at 400, 500 is 500
    // away and one at 100, 550 is 450 away, so the second is taken.
    return least(this.living, ({ position }) =>
      Math.hypot(position.baseX - role.baseX, position.baseY - role.baseY),
    )
  }

  findRandomMonster(): Monster | null {
    const { living } = this
    return pick(living) ?? null
  }

  findHighestHpMonster(): Monster | null {
    // The sign is turned so that the lowest measure means the most hp: 30 and 80 become -30 and
    // -80, and 80 wins. Equal hp goes to the one earlier in the list.
    return least(this.living, ({ enemyData }) => -enemyData.hp)
  }

  /** One that has left the board counts as being in the cave. */
  getMonsterPosition({ position, parent }: Monster): Point {
    if (parent) return { x: position.baseX, y: position.baseY }
    const { x, y } = this.getMonsterSpawnPoint()
    return { x, y }
  }

  getMonsterCenterPosition({ position, monsterBounds, parent }: Monster): Point3 {
    if (!parent) return this.getMonsterSpawnPoint()
    // Half the height is both taken from y and given as z: a body 120 high standing at y 400 has
    // its center at y 340 with z 60.
    const z = monsterBounds.height / 2
    return { x: position.baseX, y: position.baseY - z, z }
  }

  getMonsterTraveledDistance(monster: Monster): number {
    return monster.distance
  }

  getMonsterStatus(monster: Monster): MonsterStatusSet | null {
    return monster.statuses ?? null
  }

  calculateMonsterSpeed(monster: Monster, base: number): number {
    return speedUnder(monster.statuses, base)
  }

  /** The body of a kind, from its feet. */
  getMonsterSizeFromPKGames({ tid }: Pick<EnemyData, 'tid'>): Rect | undefined {
    const row = enemyRow(tid)
    // The origin lies between the feet, so a body 80 wide and 120 high starts at -40, -120.
    return row && { x: -row.width / 2, y: -row.height, width: row.width, height: row.height }
  }

  private get living(): Monster[] {
    return this.monsters.filter(({ isAlive }) => isAlive)
  }

  // Looking at one

  onMonsterClick(monster: Monster, press: PointerInfo): void {
    // Stopped before the check for dying, so that a press on a dying monster does not begin to
    // drag the scene either.
    press.stop()
    if (monster.isDying) return
    if (this.selectedMonster) this.hideMonsterSelectedArrow(this.selectedMonster)
    this.selectedMonster = monster
    this.showMonsterSelectedArrow(monster)
    this.focusOnPosition(monster.position.baseX, monster.position.baseY)
  }

  showMonsterSelectedArrow(monster: Monster): void {
    if (!monster.parent) return
    // Showing it twice would otherwise lose the first arrow from the map while it still hangs on
    // the monster.
    this.hideMonsterSelectedArrow(monster)
    this.monsterSelectedArrows.set(
      monster,
      monster.addChild(selectionArrow(-monster.monsterBounds.height - 25)),
    )
  }

  hideMonsterSelectedArrow(monster: Monster): void {
    this.monsterSelectedArrows.get(monster)?.destroy()
    this.monsterSelectedArrows.delete(monster)
  }

  showMonsterInfo({ enemyData: { hp, maxhp, name, avatar } }: Monster): void {
    this.setBlood({ hpText: hpText(hp, maxhp), nameText: name, avatar }, 'right')
  }

  /** Outlines its body, for whoever draws a new kind. */
  createMonsterDebugRect(monster: Monster): void {
    const { x, y, width, height } = monster.monsterBounds
    monster.addChild(new Sprite()).draw.rect(x, y, width, height, undefined, '#FF0000', 2)
  }
}
