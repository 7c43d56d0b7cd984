/*
 * Lets a student pick a point and a role on the castle board, and shows the countdown for doing
 * so. A press on a point's mark selects that mark, and its kind decides which roles are dealt onto
 * the cards. A press on a card opens a bubble whose record remembers the card's index. Confirming
 * joins the two, sending the selected mark's point and the remembered card's role to the service.
 * The cards' own data is what both the bubble and the confirmation read, so it must be refreshed
 * whenever the kind changes.
 */
import type { PointKind } from '#common/castle/catalogue'
import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { type Box, type Button, ease, type Image, type Label, stage, timers, tweens } from '#stage'
import { PKgames } from '../../data/PKgames.ts'
import { seededRandom } from '../../model/seeds.ts'
import { $_gameInfo, localTime, roleSelectWait } from '../../socket/castle.ts'
import { wsManager } from '../../socket/wsManager.ts'
import { $_RANK, $_USER, StudentList } from '../../state/round.ts'
import { startRoleSelectAt } from '../../state/roundChanges.ts'
import { getDateTimeCurrent } from '../../state/serverTime.ts'
import { replaceTextAll, showParagraph } from '../../widgets/translation.ts'
import type { BaseRole } from '../Roles/BaseRole.ts'
import { RoleFactory } from '../Roles/RoleFactory.ts'
import { drawFrom, seedOf } from '../seededDraw.ts'
import { CastleRoles } from './CastleRoles.ts'
import { PointMark } from './PointMark.ts'

/** A role as its card shows it. */
export interface RoleOffer
  extends Pick<BaseRole, 'allowChooseIn' | 'atk' | 'splashRadius' | 'maxSplashTargets'> {
  id: number
  name: string
  avatar: string
  intro: string
}

/** Rooms that admit older apps than this offer only the roles that those know. */
const newRoles = { since: '1.0.5', firstId: 6 }

/** The castle board while the students choose their places and roles. */
export class CastleChoice extends CastleRoles {
  readonly availableRolesMap: Partial<Record<PointKind, RoleOffer[]>> = {}
  /**
   * Kept beside the selected mark because several points can share a kind: the kind finds the
   * cards, the mark gives the point id that is sent.
   */
  currentSelectedNode: PointKind | '' = ''
  currentSelectedBox: PointMark | undefined
  /** Its record names the card whose bubble was opened last. */
  declare readonly roleIntroBox: Box & { dataSource: { roleChooseId?: number | undefined } }
  /** The handler that refreshes the countdown, while it runs. */
  roleSelectTimer: (() => void) | 0 = 0
  /**
   * The place in this list is the index that checkRole, the bubble's record and the lists in
   * availableRolesMap share, so the order must stay the same for all of them.
   */
  private readonly cards: readonly (Button & { dataSource?: RoleOffer | undefined })[] = [
    this.roleChoose1,
    this.roleChoose2,
    this.roleChoose3,
    this.roleChoose4,
  ]

  // The points

  initLightCircle(layout = this.activePath): void {
    // The children are copied first, because the marks are added to the same box while the loop
    // runs.
    const box = this[`userPointBox_${layout}`]
    for (const [index, point] of [...box.children].entries()) {
      const kind = point.name
      if (kind !== 's1' && kind !== 's2') continue
      const mark = box.addChild(new PointMark(kind === 's1' ? this.circle1 : this.circle2, point, index + 1))
      this.pointLightCircles.set(index + 1, mark)
      mark.on('mousedown', this, () => this.onRoleBoxClick(kind, mark))
    }
  }

  get lightCircleRotations(): ReadonlyMap<Image, () => void> {
    return this.motionsOf('ring')
  }

  get rowAnimations(): ReadonlyMap<Image, () => void> {
    return this.motionsOf('arrow')
  }

  /**
   * Builds a new map on each call from the marks that have a motion at that moment, so changing
   * the result does not change the marks.
   */
  private motionsOf(part: 'ring' | 'arrow'): Map<Image, () => void> {
    const marks = [...this.pointLightCircles.values()]
    return new Map(marks.flatMap(mark => (mark.motion ? [[mark[part], mark.motion] as const] : [])))
  }

  onRoleBoxClick(kind: PointKind, mark: PointMark): void {
    if (mark === this.currentSelectedBox) return
    // The record holds an index and not a role. Left in place, it would point at whatever role the
    // new kind puts on that same card, and confirming would send a role nobody looked at.
    this.showIntro(undefined)
    this.setSelectedBox(mark)
    this.showAndRedrawRoleChooseBox(kind)
  }

  setSelectedBox(mark: PointMark): void {
    this.currentSelectedBox?.set({ filters: [] })
    this.currentSelectedBox = mark.set({ filters: [this.colorFilterSelected] })
  }

  // The cards

  initRoleChooseBox(): void {
    this.roleChooseBox.width = stage.width
    // The record must exist before the first press, since checkRole and confirmRole read
    // roleChooseId from it.
    this.roleIntroBox.dataSource = {}
    replaceTextAll(this.roleChooseBox)
    for (const [index, card] of this.cards.entries()) card.on('mousedown', this, this.checkRole, [index])
    this.roleChooseConfirmBtn.on('mousedown', this, this.confirmRole)
    // Teachers' views and users outside the student list can look through the cards but get no
    // button to confirm with.
    this.roleChooseConfirmBtn.visible = !this.isTeacherView && StudentList.some(({ id }) => id === $_USER.id)
  }

  showAndRedrawRoleChooseBox(kind: PointKind = this.currentSelectedNode || 's1'): void {
    const box = this.roleChooseBox
    this.currentSelectedNode = kind
    // Each kind is dealt at its first showing and kept, so going back to it shows the same cards
    // without building the roles again.
    if (!this.availableRolesMap[kind]) this.initAvailableRoles(kind)
    this.updateRoleChooseDisplay()
    this.skillBox?.set({ visible: false })
    // A slide still under way would go on moving the box after it has been put back to -250.
    tweens.stopAll(box)
    tweens.to(box.set({ visible: true, bottom: -250 }), { bottom: 0 }, 300, { ease: ease.backOut })
  }

  /** A student finds the same cards on every device, and after a return. */
  initAvailableRoles(kind: PointKind): void {
    // An empty version counts as new enough. With a version below 1.0.5 the roles with ids under 6
    // remain, so id 5 is offered and id 6 is not.
    const isOld = $_RANK.appVersion !== '' && versionLess($_RANK.appVersion, newRoles.since)
    const offers = PKgames[this.gameKey].role
      .filter(({ id }) => !isOld || id < newRoles.firstId)
      .map(row => {
        // The role is created to read its figures and looks; the offer keeps those values and not
        // the role itself.
        const role = RoleFactory.createRole(row.id, row, this)
        const { allowChooseIn, atk, splashRadius, maxSplashTargets } = role
        const looks = { id: role.roleId, name: role.roleName, avatar: role.roleAvatar, intro: role.roleIntro }
        return { ...looks, allowChooseIn, atk, splashRadius, maxSplashTargets }
      })
      .filter(({ allowChooseIn }) => allowChooseIn.includes(kind))
    // The seed depends on nothing but room, round, user and kind. The order of the offers matters
    // as well: the draw works on this list, so reordering the role table can deal other cards for
    // the same seed.
    const seed = this.generateSeed($_RANK.roomId, $_RANK.roundId, $_USER.id, kind)
    this.availableRolesMap[kind] = drawFrom(offers, this.cards.length, this.seededRandom(seed))
  }

  generateSeed(roomId: number, roundId: number, userId: number, kind: PointKind): number {
    return seedOf(roomId, roundId, userId, kind)
  }

  seededRandom(seed: number): () => number {
    return seededRandom(seed)
  }

  updateRoleChooseDisplay(): void {
    for (const [index, card] of this.cards.entries()) {
      // With three offers for four cards the last one gets undefined: it loses its data, takes no
      // presses and hides its picture and name, so nothing of the former kind remains on it.
      const offer = this.availableRolesMap[this.currentSelectedNode || 's1']?.[index]
      const visible = offer !== undefined
      card.dataSource = offer
      card.mouseEnabled = visible
      card.child<Image>('avatar')?.set({ visible, skin: offer?.avatar ?? '' })
      card.child<Label>('text')?.set({ visible, text: offer?.name ?? '' })
    }
  }

  checkRole(index: number): void {
    if (!this.offerOn(index)) return
    // A second press on the same card closes its bubble, while a press on another card moves the
    // bubble there.
    if (this.roleIntroBox.visible && this.roleIntroBox.dataSource.roleChooseId === index) this.hideIntro()
    else this.showIntro(index)
  }

  /** The role appears when the service tells everybody of it. */
  async confirmRole(): Promise<void> {
    const { roleChooseId } = this.roleIntroBox.dataSource
    const mark = this.currentSelectedBox
    // Without a remembered card the index becomes -1, which finds no card and so leads to the
    // warning below.
    const offer = this.offerOn(roleChooseId ?? -1)
    if (!mark || !offer) {
      log.warn(roleChooseId === undefined ? '请先选择角色' : mark ? '角色数据不存在' : '请先选择点位')
      return
    }
    this.hideIntro()
    try {
      // The box closes after the request has succeeded. On failure it stays open with point and
      // card still remembered, so the student can press the button again.
      await wsManager.gameSelectRole({ userId: $_USER.id, roleId: offer.id, pointId: mark.dataSource.i })
      this.closeRoleBox()
    } catch (error) {
      log.error('选择角色失败:', error)
    }
  }

  protected closeRoleBox(): void {
    this.roleChooseBox.visible = this.circleMask.visible = false
    this.skillBox?.set({ visible: true })
  }

  private offerOn(index: number): RoleOffer | undefined {
    return this.cards[index]?.dataSource
  }

  /**
   * Leaves the record as it is, so a role whose bubble was closed by a second press can still be
   * confirmed.
   */
  private hideIntro(): void {
    this.roleIntroBox.visible = false
    for (const card of this.cards) card.selected = false
  }

  private showIntro(index: number | undefined): void {
    this.hideIntro()
    // Written before the checks below, so that calling with undefined also forgets the card chosen
    // before.
    this.roleIntroBox.dataSource = { roleChooseId: index }
    const offer = this.offerOn(index ?? -1)
    if (index === undefined || !offer) return
    const card = this.cards[index].set({ selected: true })
    // The bubble is set to the middle of the card: a card at 200 that is 100 wide puts it at 250.
    const bubble = this.roleIntroBox.set({ visible: true, x: card.x + card.width / 2 })
    bubble.child<Label>('introTitle')?.set({ text: `【${offer.name}】` })
    const intro = bubble.child<Label>('introBox')
    if (intro) showParagraph(intro, offer.intro, 20)
  }

  // The countdown; the service alone decides when play begins

  startRoleSelectTimer(): void {
    const { gameStartTime } = $_gameInfo
    const told = gameStartTime ? localTime(gameStartTime, '[Castle]') : undefined
    // A start already known to the round goes first, with 0 counting as unknown. Next comes the
    // game's start as the service told it, and last the present time.
    startRoleSelectAt($_RANK.roleSelectStartTime || (told ?? getDateTimeCurrent()))
    this.roleSelectTimer = this.updateRoleSelectBoxTime
    timers.loop(200, this, this.updateRoleSelectBoxTime)
    // Shows the number without waiting for the first 200 milliseconds. It has to follow the loop's
    // start, because it stops that loop when the time is already up.
    this.updateRoleSelectBoxTime()
  }

  updateRoleSelectBoxTime(): void {
    if (!$_RANK.roleSelectStartTime) return
    const passed = Math.max(0, getDateTimeCurrent() - $_RANK.roleSelectStartTime)
    // Whole seconds passed are taken from the wait: with a wait of 20 and 12,400 milliseconds
    // passed, 12 are taken and 8 is shown. A start that lies in the future counts as 0 passed, so
    // the full wait shows.
    const left = Math.ceil(Math.max(0, roleSelectWait() - Math.floor(passed / 1000)))
    this.roleSelectTimeBox.child<Label>('val')?.set({ text: String(left) })
    if (left === 0) this.stopRoleSelectTimer()
  }

  stopRoleSelectTimer(): void {
    this.roleSelectTimer = 0
    timers.clear(this, this.updateRoleSelectBoxTime)
    this.roleSelectTimeBox.visible = false
  }
}
