import { SpeechLoader } from '#shared/speech/SpeechLoader'
import { GApiAudioClip } from '../../GApi/GApiAudioClip.ts'
import { getLang } from '../../lang.ts'
import type { ExamHost } from '../../model/contract.ts'
import { Util } from '../../Util/Util.ts'

/** What the speech needs of the exam that it is part of. */
export interface Speaking
  extends Pick<
    ExamHost,
    | 'questions'
    | 'templateSettings'
    | 'current'
    | 'sounds'
    | 'audioHTML5'
    | 'loadQuestionSpeech'
    | 'showTips'
    | 'hideTips'
    | 'submitErrLog'
  > {
  readonly mode: string
  readonly destroyed: boolean
}

const logNotes = { request: '获取音频资源', clip: '创建音频', element: 'H5音频错误' }

/** Loads speech for an exam, and tells of its troubles in the exam's way. */
export const speechLoader = (exam: Speaking & Pick<ExamHost, 'questionAudios'>): SpeechLoader =>
  new SpeechLoader({
    owner: exam,
    clips: GApiAudioClip,
    entries: () => exam.questionAudios,
    showTips: text => exam.showTips(text),
    hideTips: () => exam.hideTips(),
    showError: (text, isRetried) =>
      Util.catchErrorMessage(getLang(text) + (isRetried ? getLang('；正在重试...') : '')),
    logFailure: (step, failure, url = '') => exam.submitErrLog(failure, logNotes[step] + url),
  })
