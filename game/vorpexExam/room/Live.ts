import { log } from '#common/log'
import { versionLess } from '#common/numbers'
import { textOf } from '#common/read'
import type { RoomDetail, RoundPlayer } from '#common/wire/room'
import { isUnderWay } from '#common/wire/room'
import { stage, timers } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { getLang } from '../lang.ts'
import { SApi } from '../SApi/SApi.ts'
import { screens } from '../screens.ts'
import { joinStartedGame } from '../socket/castle.ts'
import { handleReconnect, type RoomEventHandlers } from '../socket/roomEvents.ts'
import { wsManager } from '../socket/wsManager.ts'
import { $_configs, isDebug } from '../state/address.ts'
import { catchUp, holdPushes, isComplete, releasePushes } from '../state/roomQuestions.ts'
import { $_RANK, $_USER, ReceiveParam } from '../state/round.ts'
import { setUpRound, takeFirstLoad } from '../state/roundChanges.ts'
import { TimeCalibration } from '../state/serverTime.ts'
import { pause } from '../Util/pause.ts'
import { message } from '../widgets/AppTip.ts'
import { showLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import { isLive, type RoomMember, readMembers } from './members.ts'
import type { ReadyRoom, RoomMode } from './ReadyRoom.ts'
import { roundOf } from './round.ts'
import { write } from './slots.ts'
import { uncover } from './start.ts'

/** Why the room is loaded: a teacher wants a new round, or the room as it is now. */
export type Reason = 'createRound' | 'reloadRoomInfo'

type Marks = Partial<Pick<RoomMember, 'ready' | 'linkAndReady'>>

/** Milliseconds until a room that did not load is asked for again, and until a slow one says that it is loading. */
const retryDelay = 5000
const slowAfter = 700
/** So long a round that starts waits for the room as it is by then. */
const startPatience = 2000

/** The room of a class: the service tells who is there, and when the round starts. */
export class Live implements RoomMode {
  private readonly isTeacher = $_RANK.viewPoint === 'teacher'
  /** Counts the loads; only the newest one matters. */
  private loads = 0
  private isLoaded = false
  /** The round has started before this page knew the room. */
  private isOvertaken = false
  /** News of players since the room was asked for: the answer may not know of them yet. */
  private readonly news = new Map<number, Marks>()

  readonly events: RoomEventHandlers = {
    handlePlayerEntry: id => this.change(id, { ready: true }),
    handlePlayerLeave: id => this.change(id, { ready: false }),
    handlePlayerReady: (id, linkAndReady) => this.change(id, { linkAndReady }),
    handleGameStart: () => void this.start(),
    handleCreateRound: () => void this.getRoomMsg('createRound'),
    handleRoundCreated: () => this.startAnew(),
    handleRankFinish: () => this.startAnew(),
    [handleReconnect]: () => this.startAnew(),
  }

  constructor(
    private readonly room: ReadyRoom,
    private readonly reason?: Reason,
  ) {}

  /** The student must wait for an update, whatever the class does meanwhile. */
  private get isTooOld(): boolean {
    const { appVersion } = $_RANK
    return !this.isTeacher && appVersion !== '' && versionLess($_configs.appVersion, appVersion)
  }

  get subtitle(): string {
    const members = this.room.student
    const ready = members.filter(({ linkAndReady }) => linkAndReady).length
    return `${getLang('就绪:')}${ready}/${members.length}`
  }

  enter(): void {
    this.room.readyBtn.visible = false
    this.room.showPoints()
    // An earlier room may still have waited for its answer.
    releasePushes()
    // A failed connection comes back by itself, and then brings a new room.
    wsManager.connect($_USER.id).then(
      () => this.getRoomMsg(this.reason),
      error => log.warn('[ReadyRoom] no connection:', error),
    )
  }

  /** The button changes when the room tells of it. */
  toggleReady(): void {
    const own = this.room.ownMember
    if (!own || this.room.isDoubleTap()) return
    const { roomId, round } = $_RANK
    const request = own.linkAndReady ? wsManager.playerCancelReady : wsManager.playerReady
    request(roomId, round).catch(error => log.warn('[ReadyRoom getReady]', error))
  }

  async getRoomMsg(reason?: Reason): Promise<void> {
    const isOutdated = this.beginLoad()
    const detail = await this.ask(isOutdated)
    if (!detail) return
    this.take(detail)
    void GApi.post('pkRoundStatusChange', detail.pkRoundStatus)
    if (reason === 'reloadRoomInfo') return this.room.redrawRoom()
    // Hosts rely on hearing it twice; the room opens once they have answered the second time.
    const told = GApi.post('pkRoundStatusChange', detail.pkRoundStatus)
    if (!isDebug && !$_configs.isTestingInLocal) await told
    if (!isOutdated()) await this.open(detail, reason)
  }

  /** Tells whether a newer load, or another room, has taken the place of this one. */
  private beginLoad(): () => boolean {
    const load = ++this.loads
    return () => load !== this.loads || this.room.destroyed
  }

  /** The room as the service tells it; asked for until it comes or nobody wants it any more, or just once and quietly. */
  private async ask(isOutdated: () => boolean, isQuiet = false): Promise<RoomDetail | undefined> {
    const { room } = this
    let answers = 0
    while (!isOutdated()) {
      this.news.clear()
      holdPushes()
      timers.once(slowAfter, room, room.showTip, ['加载中...'])
      try {
        const { payload } = await SApi.getPkRoomDetail({ id: $_RANK.roomId }, { isQuiet })
        if (isOutdated()) return undefined
        // Kept for others, it may lack questions that this page has been sent already.
        if (isComplete(payload) || ++answers > 1) return payload
      } catch (reason) {
        if (isOutdated() || isQuiet) return undefined
        message(textOf(reason), 'error')
        await pause(room, retryDelay)
      }
    }
    return undefined
  }

  private take(detail: RoomDetail): void {
    const { room } = this
    const { servertime, title } = detail
    this.isLoaded = true
    GApi.post('getPkRoomDetail', detail)
    if (servertime) TimeCalibration.calibrateServerTime(servertime)
    setUpRound({ ...roundOf(detail), questions: [] })
    catchUp(detail)
    if (this.isOvertaken) joinStartedGame()
    room.student = readMembers(detail).map(member => ({ ...member, ...this.news.get(member.id) }))
    if (room.ownMember) {
      const { group, groupName, name, score, mobile } = room.ownMember
      Object.assign($_USER, { group, groupName, name, score, mobile })
    }
    if (title) write(room.roomName, title)
    this.showState()
    room.checkAndLoadResource()
  }

  /** A student can get ready for a live round, and else waits for one. */
  private showState(): void {
    const { room, isTeacher } = this
    const { pkRoundStatus, matchId, groupCount } = $_RANK
    const canGetReady = isLive(pkRoundStatus) && !isTeacher
    const own = canGetReady ? room.ownMember : undefined
    room.readyBtn.visible = own !== undefined
    if (own) room.redrawReadyBtn()
    const isIdle = !own && !isTeacher
    timers.clear(room, room.showTip)
    const idleTip = matchId ? '比赛未开始' : '等待老师出题'
    room.showTip(isIdle ? idleTip : '')
    // Elsewhere the players reach down to the tip; beside them the ready button has left its place free.
    const isCentreFree = groupCount === 2 || (groupCount < 2 && room.student.length <= 4)
    if (!isCentreFree) room.bottomTip.right = 0

    if (!this.isTooOld) {
      // An earlier round may have asked for an update.
      uncover()
      return
    }
    GApi.post('checkUpdate')
    room.readyBtn.disabled = true
    showLoadingBox({ text: getLang('当前版本较低，正在检测更新，更新完成后才可以进入房间哦！') })
  }

  private async open({ pkRoundStatus, gameSettings, pkRoundPlayerVOList }: RoomDetail, reason?: Reason) {
    const isFirst = takeFirstLoad()
    const isWaitingForTeacher = this.isTeacher && !isLive(pkRoundStatus)
    if (isWaitingForTeacher && (reason === 'createRound' || (isFirst && gameSettings)))
      return this.createRound()
    this.room.init()
    if (isUnderWay(pkRoundStatus)) await this.play(pkRoundPlayerVOList)
    else if (isWaitingForTeacher) await this.getRoomMsg('reloadRoomInfo')
  }

  /** The new round brings a new room. That one tells the host: before its id is known, the round can't be started. */
  private async createRound(): Promise<void> {
    try {
      await wsManager.createRound($_RANK.roomId)
      message(getLang('PK已创建，等待学生就绪...'))
    } catch (error) {
      log.warn('[ReadyRoom createRound]', error)
    }
  }

  private async start(): Promise<void> {
    const { room } = this
    room.clearCastleSkillCDStorage()
    if (room.isLoadingGame) return
    // Without the room's questions there is nothing to start yet: the room then leads into the running round.
    if (!this.isLoaded) {
      this.isOvertaken = true
      return this.getRoomMsg()
    }
    // Players, teams and questions may have changed since the room was loaded.
    const isOutdated = this.beginLoad()
    const detail = await Promise.race([this.ask(isOutdated, true), pause(room, startPatience)])
    if (isOutdated()) return
    this.loads++
    if (detail) this.take(detail)
    else if (!room.ownMember) return this.getRoomMsg()
    releasePushes()
    await this.play()
  }

  /** `players` come back into a running round. Who isn't among the round's players waits for the next one. */
  private async play(players?: RoundPlayer[]): Promise<void> {
    const { room, isTeacher, isTooOld } = this
    if (!isTooOld && (isTeacher || room.ownMember)) await room.checkStart(true, players)
    else if (room.isInit) room.redrawRoom()
    // The start has overtaken the host's answer, which would have opened the room.
    else room.init()
  }

  private change(id: number, marks: Marks): void {
    this.news.set(id, { ...this.news.get(id), ...marks })
    const { room } = this
    const member = room.student.find(member => member.id === id)
    if (!member) return
    Object.assign(member, marks)
    room.scheduleRedrawRoom()
    if (member === room.ownMember && !this.isTeacher) room.redrawReadyBtn()
  }

  private startAnew(): void {
    this.room.destroy()
    stage.addChild(screens.readyRoom(ReceiveParam))
  }
}
