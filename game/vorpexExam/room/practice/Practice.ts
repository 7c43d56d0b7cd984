import { log } from '#common/log'
import { sessionData } from '#common/storage'
import type { ExamQuestion, TemplateSetting } from '#common/wire/questions'
import { timers } from '#stage'
import { getLang } from '../../lang.ts'
import { SApi } from '../../SApi/SApi.ts'
import { $_RANK, $_TEST, $_USER } from '../../state/round.ts'
import { setUpRound } from '../../state/roundChanges.ts'
import { pause } from '../../Util/pause.ts'
import { message } from '../../widgets/AppTip.ts'
import type { RoomMember } from '../members.ts'
import type { ReadyRoom, RoomMode } from '../ReadyRoom.ts'
import { rulesOf } from '../round.ts'
import { write } from '../slots.ts'
import { setTemplateIndex } from './levels.ts'
import { type PracticeParam, readPracticeParam } from './param.ts'
import { practiceOf, readKey } from './presets.ts'
import { params, templates } from './spareParts.ts'

/** From the student's ready to the exam, in milliseconds: time to change one's mind. */
const startDelay = 500
/** Milliseconds until questions that did not come are asked for again. */
const retryDelay = 5000

const sounds = { backgroundMusic: true, resultSound: false, countdownSound: false, clickSound: true }

/** A room for one: the questions are fetched ahead, and the exam starts when the student is ready. */
export class Practice implements RoomMode {
  subtitle: string | undefined
  /** The players; here their `ready` says that they have pressed the button. */
  readonly testStudent: RoomMember[]
  /** The questions are where the exam looks for them. */
  loadingQuesOk = false
  /** How often the players were looked at. */
  loadTime = 0

  constructor(private readonly room: ReadyRoom) {
    const name = $_USER.name === '我' ? getLang('我') : $_USER.name
    this.testStudent = [{ ...$_USER, name, ready: false, linkAndReady: false }]
  }

  get isDue(): boolean {
    const { student } = this.room
    return this.loadingQuesOk && student.length > 0 && student.every(({ ready }) => ready)
  }

  enter(): void {
    write(this.room.roomName, getLang('练习模式'))
    void this.getQues()
    this.getRoomInfo()
    this.room.init()
  }

  toggleReady(): void {
    const own = this.testStudent.find(({ id }) => id === $_USER.id)
    if (!this.loadingQuesOk || !own || this.room.isDoubleTap()) return
    own.ready = !own.ready
    this.room.redrawReadyBtn(own.ready)
    this.getRoomInfo()
  }

  /** Shows what has changed about the players; a while later the exam starts, if all are ready still. */
  getRoomInfo(): void {
    const { room, testStudent } = this
    this.loadTime++
    if (JSON.stringify(testStudent) === JSON.stringify(room.student)) return
    room.student = structuredClone(testStudent)
    room.redrawRoom()
    timers.once(startDelay, room, room.checkStart)
  }

  /** The questions are asked for until they come or nobody wants them any more. */
  async getQues(): Promise<void> {
    const param = readPracticeParam()
    if (param) this.setUp(param)
    const { room } = this
    while (!this.loadingQuesOk && !room.destroyed) {
      try {
        await (param?.parts.length ? this.getPartsQuestions() : this.getSpareQuestions())
      } catch (error) {
        log.warn('[ReadyRoom getQues]', error)
        if (room.destroyed) return
        message(getLang('题目获取异常，请退出重试'), 'error')
        await pause(room, retryDelay)
      }
    }
  }

  private setUp({ parts, roomName, userName, avatar }: PracticeParam): void {
    const key = readKey($_RANK.demokey)
    Object.assign($_TEST, { rankId: key.rankId, subRankId: key.subRankId })
    const { gameSettings, ...practice } = practiceOf(key, parts)
    const musicSettings = { teacher: sounds, student: { ...sounds, mute: false } }
    setUpRound({ ...rulesOf(gameSettings), ...practice, musicSettings })
    Object.assign($_USER, { name: userName || '我' }, avatar && { avatar })
    this.subtitle = roomName
  }

  private async getPartsQuestions(): Promise<void> {
    const { parts, gameSettings } = $_RANK
    this.room.readyBtn.disabled = true
    const replies = await Promise.all(parts.map(({ qparams }) => SApi.get_questions(qparams)))
    const settings = replies.flatMap((reply, i) =>
      reply.questions.map(() => ({ ...parts[i].templates, showAgainTime: 0 })),
    )
    this.store(
      replies.flatMap(reply => reply.questions),
      setTemplateIndex(settings, gameSettings.levelSettings?.set),
    )
  }

  private async getSpareQuestions(): Promise<void> {
    const { questions } = await SApi.get_questions(params[$_TEST.queId])
    this.store(
      questions,
      questions.map(() => templates[$_TEST.temId]),
    )
  }

  private store(questions: readonly ExamQuestion[], settings: readonly TemplateSetting[]): void {
    const { room } = this
    if (room.destroyed) return
    if (questions.length === 0) throw new Error('There are no questions')
    sessionData.set(
      'questions',
      JSON.stringify(questions.map(each => ({ ...each, qa: each.q?.split(',') ?? each.qa }))),
    )
    sessionData.set('templates', JSON.stringify(settings))
    this.loadingQuesOk = true
    room.readyBtn.disabled = false
    room.redrawReadyBtn(false)
  }
}
