import { type GameApiMessage, MessageLine } from '#common/bridge/line'
import type { Handler, Handlers, HostMethods, PageMethods } from '#common/bridge/methods'
import { textOf } from '#common/read'
import { type SessionKey, sessionData } from '#common/storage'

/** Keeps a JSON text for the exam, as it comes. */
export const keep =
  (key: SessionKey): Handler =>
  (text, reply) => {
    sessionData.set(key, textOf(text))
    reply()
  }

/** What a host may hand over to either page before it starts it. */
export const handOver: Omit<Handlers<PageMethods>, 'init'> = {
  setQuestions: keep('questions'),
  setTemplates: keep('templates'),
  setReplies: keep('replies'),
  setBrisolQuestions: keep('brisolQuestions'),
  setBrisolChapterSetting: keep('brisolChapterSetting'),
  setTeacherExamQuestions: keep('teacherExamQuestions'),
  setTeacherExamTemplates: keep('teacherExamTemplates'),
}

/** A game page's end of the line to the shell that shows it. A page opened by itself is its own partner: its requests come back at once. */
export class PageBridge<Methods> extends MessageLine<HostMethods> {
  override otherWindow = globalThis.window?.parent ?? null
  private methods: Partial<Handlers<Methods>> = {}

  /** Listens from now on, and does what these methods can. */
  start(methods: Handlers<Methods>): void {
    this.methods = methods
    this.init()
  }

  receiveMessageCore(request: GameApiMessage): void {
    this.dispatch(this.methods, request)
  }
}
