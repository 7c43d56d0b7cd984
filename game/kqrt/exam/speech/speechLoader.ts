import { SpeechLoader } from '#shared/speech/SpeechLoader'
import { GApiCordovaAudio } from '../../GApi/GApi.ts'
import { speechLogKey } from '../../model/speech.ts'
import { Util } from '../../Util/Util.ts'
import type { Exam } from '../Exam.ts'

const logTags = { request: '获取音频资源失败', clip: '', element: 'H5音频错误' }

/** Nothing is fetched any more for an exam that is over. */
export const ownerOf = (exam: Exam) => ({
  get destroyed() {
    return exam.destroyed || exam.isFinished
  },
})

/** Loads speech for an exam, and tells of its troubles in the exam's way. */
export const speechLoader = (exam: Exam): SpeechLoader =>
  new SpeechLoader({
    owner: ownerOf(exam),
    clips: GApiCordovaAudio,
    entries: () => exam.questionAudios,
    showTips: text => exam.showTips(text),
    hideTips: () => exam.hideTips(),
    showError: (text, isRetried) => Util.catchErrorMessage(isRetried ? `${text}；正在重试...` : text),
    logFailure: (step, failure) => exam.submitErrLog(speechLogKey, failure, logTags[step]),
    onHostChange: () => exam.resetAudioIdx++,
  })
