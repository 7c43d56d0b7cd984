import { log } from '#common/log'
import { getLevelColor } from '#common/titles'
import type { RoundPlayer } from '#common/wire/room'
import { type Sprite, stage, timers, tweens } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { game } from '../Game.ts'
import { loadGame } from '../Games/loadGame.ts'
import { getLang } from '../lang.ts'
import type { RoomEventName, RoomEvents, RoomListener } from '../socket/roomEvents.ts'
import { $_RANK, $_USER, type ClassroomInitParam, duelOfRound, ReceiveParam } from '../state/round.ts'
import { takeWonPoints } from '../state/roundChanges.ts'
import { clearCastleSkillCDStorage } from '../state/skillStorage.ts'
import { page } from '../Util/page.ts'
import { ReadyRoomUI } from '../ui/ReadyRoomUI.ts'
import { qucikAdapterFontSize } from '../widgets/fitting.ts'
import { showParagraph } from '../widgets/translation.ts'
import { LevelUp } from './LevelUp.ts'
import { Live, type Reason } from './Live.ts'
import { fetchLanguageAudio } from './levelNames.ts'
import { type RoomMember, signatureOf } from './members.ts'
import * as levels from './practice/levels.ts'
import { Practice } from './practice/Practice.ts'
import { renameRobotPlayers, updateTestStudentInfo } from './practice/robots.ts'
import { params, templates } from './practice/spareParts.ts'
import { write } from './slots.ts'
import { startExam, uncover } from './start.ts'
import { UserList } from './UserList.ts'
import { UserList2 } from './UserList2.ts'
import { UserList3 } from './UserList3.ts'

/** What differs between the room of a class and that of a practice. */
export interface RoomMode {
  /** Stands under the room's name, unless the layout's text is to stay. */
  readonly subtitle: string | undefined
  enter(): void
  /** The ready button was pressed. */
  toggleReady(): void
}

/** Milliseconds between the taps of a double tap. */
const doubleTap = 300
/** Milliseconds until a duel game that hasn't come is asked for again. */
const gamePause = 5000

const replaced = ['Page_ReadyRoom', 'Page_RankEnd', 'Page_RankEnd2', 'Page_RankEnd3', 'Page_RankEndCastle']

/**
 * Where a student waits for a round. A room is never reset: whenever more changes than single players, a new one
 * takes its place, and whatever the old one was still waiting for is dropped.
 */
export class ReadyRoom extends ReadyRoomUI implements RoomListener {
  /** The members. */
  student: RoomMember[] = []
  isInit = false
  isLoadingGame = false
  /** 1 while a redraw waits for further news. */
  pendingRedrawTimer: 0 | 1 = 0
  /** The one view that fits the number of teams. */
  userList: UserList | undefined
  userList2: UserList2 | undefined
  userList3: UserList3 | undefined
  readonly live: Live | undefined
  readonly practice: Practice | undefined
  private readonly mode: RoomMode
  private lastRoomRenderSignature: string | undefined
  private lastTap = Number.NEGATIVE_INFINITY

  /** What a practice without parts may ask. */
  readonly params = params
  readonly templates = templates
  // How a practice's parts come into its levels.
  readonly setTemplateIndex = levels.setTemplateIndex
  readonly addLevelIndexDirectly = levels.addLevelIndexDirectly
  readonly applySubRankSliceToLevelAndParts = levels.applySubRankSliceToLevelAndParts
  readonly normalizePartsTemIndexZeroBase = levels.normalizePartsTemIndexZeroBase
  readonly renameRobotPlayers = (): void => renameRobotPlayers(this.student)
  readonly updateTestStudentInfo = (): void => updateTestStudentInfo(this.testStudent, this.loadTime)

  readonly getLang = getLang
  readonly getLevelColor = getLevelColor
  readonly qucikAdapterFontSize = qucikAdapterFontSize
  readonly fetchLanguageAudio = fetchLanguageAudio

  constructor(param: ClassroomInitParam, reason?: Reason) {
    super()
    this.name = 'Page_ReadyRoom'
    for (const name of replaced) stage.child(name)?.destroy()
    page.readyRoom = this
    stage.cursor = 'default'
    Object.assign(ReceiveParam, param)
    GApi.post('showCloseBtn')

    this.fit()
    stage.on('resize', this, this.fit)
    this.readyBtn.on('click', this, this.getReady)
    if ($_RANK.matchId) this.bottomTip.text = getLang('比赛未开始')
    if ($_RANK.mode === 'test') this.mode = this.practice = new Practice(this)
    else this.mode = this.live = new Live(this, reason)
    this.mode.enter()
  }

  get isDestroy(): boolean {
    return this.destroyed
  }

  get ownMember(): RoomMember | undefined {
    return this.student.find(({ id }) => id === $_USER.id)
  }

  async getRoomMsg(reason?: Reason): Promise<void> {
    await this.live?.getRoomMsg(reason)
  }

  get testStudent(): readonly RoomMember[] {
    return this.practice?.testStudent ?? []
  }

  get loadingQuesOk(): boolean {
    return this.practice?.loadingQuesOk ?? false
  }

  get loadTime(): number {
    return this.practice?.loadTime ?? 0
  }

  async getQues(): Promise<void> {
    await this.practice?.getQues()
  }

  getRoomInfo(): void {
    this.practice?.getRoomInfo()
  }

  /** Shows the players, and from now on whatever changes about them. */
  init(): void {
    log.info('[ReadyRoom] 房间初始化完成')
    this.isInit = true
    GApi.post('showConfigPanel')
    this.showPlayers()
    this.fetchLanguageAudio()
  }

  redrawRoom(): void {
    const { student, userList } = this
    const signature = signatureOf(student)
    if (!this.isInit || this.destroyed || (this.live && signature === this.lastRoomRenderSignature)) return
    this.lastRoomRenderSignature = signature
    write(this.readyLabel, this.mode.subtitle ?? this.readyLabel.text)
    if (userList?.uList.items.length === student.length) this.setListArray()
    else this.reDrawList()
    ;(this.userList2 ?? this.userList3)?.reDrawPage(student)
  }

  /** A class that arrives is drawn in one go, this long after its last news. */
  scheduleRedrawRoom(delay = 50): void {
    if (!this.isInit || this.destroyed) return
    this.pendingRedrawTimer = 1
    timers.once(delay, this, this.redrawWhenDue)
  }

  reDrawList(members = this.student): void {
    const { header, readyBtn } = this
    this.userList?.layOut(members.length, {
      header: header.height,
      button: readyBtn.width + (readyBtn.right ?? 0),
    })
    this.setListArray(members)
  }

  setListArray(members = this.student): void {
    this.userList?.fill(members)
  }

  getReady(): void {
    game.clickAudioPlay()
    this.mode.toggleReady()
  }

  /** Asked at each tap that counts: a child's second one so soon would take back the first. */
  isDoubleTap(): boolean {
    const now = timers.now()
    const isDouble = now - this.lastTap < doubleTap
    if (!isDouble) this.lastTap = now
    return isDouble
  }

  /** The button of a student who is ready, or may get ready. */
  redrawReadyBtn(isReady = this.ownMember?.linkAndReady ?? false): void {
    this.readyBtn.gray = isReady
    this.readyBtn.label = getLang(isReady ? '已准备' : '准备')
  }

  /** Starts the exam when it is forced to, or a practice is due. `players` come back into a running round. */
  async checkStart(isForced = false, players: RoundPlayer[] = []): Promise<void> {
    if ((isForced || this.practice?.isDue) && !this.isLoadingGame) await startExam(this, players)
  }

  /** A duel game comes while the class waits; on a bad line it is asked for again. */
  checkAndLoadResource(): void {
    const duel = duelOfRound()
    if (!duel) return
    loadGame(duel).catch(error => {
      log.warn('[ReadyRoom checkAndLoadResource]', error)
      if (!this.destroyed) timers.once(gamePause, this, this.checkAndLoadResource)
    })
  }

  clearCastleSkillCDStorage(): void {
    clearCastleSkillCDStorage('ReadyRoom')
  }

  stopDotAnimation(dot: Sprite): void {
    tweens.stopAll(dot)
    dot.set({ scaleX: 1, scaleY: 1, alpha: 1 })
  }

  /** A text at the lower edge, given in Chinese; the empty text takes it away. */
  showTip(text: string): void {
    this.bottomTip.visible = text !== ''
    if (text) showParagraph(this.bottomTip, text, 36)
  }

  /** The points of the last round, once. */
  showPoints(): void {
    const vScore = takeWonPoints()
    if (vScore) this.addChild(new LevelUp(vScore, $_USER.score - vScore))
  }

  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void {
    // As errors, so that they stay in view where lower levels are left out.
    log.error('[ReadyRoom webSocketHandle]', name, ...data)
    this.live?.events[name]?.(...data)
  }

  override destroy(): void {
    if (page.readyRoom === this) page.readyRoom = undefined
    if (this.isLoadingGame) uncover()
    this.pendingRedrawTimer = 0
    stage.off('resize', this, this.fit)
    super.destroy()
  }

  private redrawWhenDue(): void {
    this.pendingRedrawTimer = 0
    this.redrawRoom()
  }

  private showPlayers(): void {
    const { student } = this
    const teams = $_RANK.groupCount
    for (const view of [this.userList, this.userList2, this.userList3]) view?.destroy()
    this.userList = teams < 2 ? this.addChild(new UserList()) : undefined
    this.userList2 = teams === 2 ? this.addChild(new UserList2(student)) : undefined
    this.userList3 = teams > 2 ? this.addChild(new UserList3(student)) : undefined
    this.lastRoomRenderSignature = undefined
    this.redrawRoom()
  }

  private fit(): void {
    this.width = stage.width
    this.bg.scaleX = this.bg.scaleY = Math.max(1, stage.width / this.bg.width)
    if (this.isInit) this.showPlayers()
  }
}
