import { log } from '#common/log'
import { type Sprite, stage, timers } from '#stage'
import { GApi } from '../GApi/GApi.ts'
import { game } from '../Game.ts'
import { getLang } from '../lang.ts'
import type { RoomEventHandlers, RoomEventName, RoomEvents, RoomListener } from '../socket/roomEvents.ts'
import { $_RANK, $_USER, type ClassroomInitParam, ReceiveParam } from '../state/round.ts'
import { takeWonPoints } from '../state/roundChanges.ts'
import { page } from '../Util/page.ts'
import { ReadyRoomUI } from '../ui/ReadyRoomUI.ts'
import { hideLoadingBox, showLoadingBox } from '../widgets/LoadingBoxDialog.ts'
import { LevelUp } from './LevelUp.ts'
import { Live, type Reason } from './Live.ts'
import { fetchLanguageAudio } from './levelNames.ts'
import { type RoomMember, signatureOf } from './members.ts'
import { Practice } from './practice/Practice.ts'
import { write } from './slots.ts'
import { UserList } from './UserList.ts'
import { UserList2 } from './UserList2.ts'
import { UserList3 } from './UserList3.ts'

/** What differs between the room of a class and that of a practice. */
export interface RoomMode {
  /** Stands under the room's name. */
  readonly subtitle: string
  enter(): void
  /** The ready button was pressed. */
  toggleReady(): void
  readonly events?: RoomEventHandlers
}

interface PlayerView extends Sprite {
  reDrawPage(members: readonly RoomMember[]): void
}

/** A class that arrives is drawn in one go, this long after its last news. */
const redrawDelay = 50

const replaced = ['Page_ReadyRoom', 'Page_RankEnd', 'Page_RankEnd2', 'Page_RankEnd3', 'Page_RankEndCastle']

/**
 * Where a student waits for a round. A room is never reset: whenever more changes than single players, a new one
 * takes its place, and whatever the old one was still waiting for is dropped.
 */
export class ReadyRoom extends ReadyRoomUI implements RoomListener {
  members: RoomMember[] = []
  isLoadingGame = false
  private players: PlayerView | undefined
  private lastRoomRenderSignature: string | undefined
  private readonly mode: RoomMode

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
    this.mode = $_RANK.mode === 'test' ? new Practice(this) : new Live(this, reason)
    this.mode.enter()
  }

  get ownMember(): RoomMember | undefined {
    return this.members.find(({ id }) => id === $_USER.id)
  }

  /** Shows the players, and from now on whatever changes about them. */
  init(): void {
    log.info('[ReadyRoom] 房间初始化完成')
    GApi.post('showConfigPanel')
    this.showPlayers()
    fetchLanguageAudio()
  }

  redrawRoom(): void {
    const signature = signatureOf(this.members)
    if (!this.players || signature === this.lastRoomRenderSignature) return
    this.lastRoomRenderSignature = signature
    write(this.readyLabel, this.mode.subtitle)
    this.players.reDrawPage(this.members)
  }

  scheduleRedrawRoom(): void {
    timers.once(redrawDelay, this, this.redrawRoom)
  }

  /** The button of a student who is ready, or may get ready. */
  redrawReadyBtn(isReady: boolean): void {
    this.readyBtn.gray = isReady
    this.readyBtn.label = getLang(isReady ? '已准备' : '准备')
  }

  /** A line at the lower edge; the empty text takes it away. */
  showTip(text: string): void {
    this.bottomTip.visible = text !== ''
    write(this.bottomTip, text)
  }

  /** Covers the page until a game's pictures are there. */
  async coverWhile(loading: Promise<void>): Promise<void> {
    this.isLoadingGame = true
    showLoadingBox()
    await loading
    if (this.destroyed) return
    this.isLoadingGame = false
    hideLoadingBox()
  }

  /** The points of the last round, once. */
  showPoints(): void {
    const vScore = takeWonPoints()
    if (vScore) this.addChild(new LevelUp(vScore, $_USER.score - vScore))
  }

  webSocketHandle<Name extends RoomEventName>(name: Name, ...data: RoomEvents[Name]): void {
    log.info('[ReadyRoom]', name, ...data)
    this.mode.events?.[name]?.(...data)
  }

  override destroy(): void {
    if (page.readyRoom === this) page.readyRoom = undefined
    if (this.isLoadingGame) hideLoadingBox()
    stage.off('resize', this, this.fit)
    super.destroy()
  }

  private showPlayers(): void {
    this.players?.destroy()
    this.players = this.addChild(viewFor($_RANK.groupCount))
    this.lastRoomRenderSignature = undefined
    this.redrawRoom()
  }

  private fit(): void {
    this.width = stage.width
    this.bg.scaleX = this.bg.scaleY = Math.max(1, stage.width / this.bg.width)
    if (this.players) this.showPlayers()
  }

  private getReady(): void {
    game.clickAudioPlay()
    this.mode.toggleReady()
  }
}

function viewFor(teams: number): PlayerView {
  if (teams < 2) return new UserList()
  return teams === 2 ? new UserList2() : new UserList3(teams)
}
