import { sessionData } from '#common/storage'
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK, $_TEST, $_USER, type PracticePart } from '../../state/round.ts'
import { setUpRound } from '../../state/roundChanges.ts'
import { message } from '../../widgets/AppTip.ts'
import type { ReadyRoom, RoomMode } from '../ReadyRoom.ts'
import { rulesOf } from '../round.ts'
import { write } from '../slots.ts'
import { checkStart } from '../start.ts'
import { withLevels } from './levels.ts'
import { readPracticeParam } from './param.ts'
import { practiceOf, readKey } from './presets.ts'

/** From the student's ready to the exam, in milliseconds: time to change one's mind. */
const startDelay = 500

const quiet = { resultSound: false, countdownSound: false }

/** A room for one: the questions are fetched ahead, and the exam starts when the student is ready. */
export class Practice implements RoomMode {
  subtitle = ''
  private loadingQuesOk = false
  private isReady = false

  constructor(private readonly room: ReadyRoom) {}

  enter(): void {
    const { room } = this
    const { parts, roomName, userName, avatar } = readPracticeParam()
    this.setUp(parts)
    Object.assign($_USER, { name: userName || getLang('我') }, avatar && { avatar })
    room.members = [{ ...$_USER, ready: true, linkAndReady: false }]
    write(room.roomName, getLang('练习模式'))
    this.subtitle = roomName
    room.init()
    this.getQues().catch(() => {
      if (!room.destroyed) message(getLang('题目获取异常，请退出重试'), 'error')
    })
  }

  toggleReady(): void {
    if (!this.loadingQuesOk) return
    const { room } = this
    this.isReady = !this.isReady
    room.redrawReadyBtn(this.isReady)
    if (this.isReady) timers.once(startDelay, room, checkStart, [room])
    else timers.clear(room, checkStart)
  }

  private setUp(given: readonly PracticePart[]): void {
    const { rankId, subRankId, course } = readKey($_RANK.demokey)
    Object.assign($_TEST, { rankId, subRankId })
    const { gameSettings, parts } = practiceOf({ rankId, subRankId, course }, given)
    setUpRound({ ...rulesOf(gameSettings), parts, musicSettings: { teacher: quiet, student: quiet } })
  }

  /** Leaves the questions where the exam looks for them. */
  private async getQues(): Promise<void> {
    const { room } = this
    const { parts, gameSettings } = $_RANK
    room.readyBtn.disabled = true
    const replies = await Promise.all(parts.map(({ qparams }) => SApi.get_questions(qparams)))
    if (room.destroyed) return
    const questions = replies.flatMap(reply => reply.questions)
    if (questions.length === 0) throw new Error('No part has questions')
    const templates = replies.flatMap((reply, i) =>
      reply.questions.map(() => ({ ...parts[i].templates, showAgainTime: 0 })),
    )
    sessionData.set('questions', JSON.stringify(questions))
    sessionData.set('templates', JSON.stringify(withLevels(templates, gameSettings.levelSettings?.set ?? [])))
    this.loadingQuesOk = true
    room.readyBtn.disabled = false
    room.redrawReadyBtn(false)
  }
}
