import { withParts } from '#shared/classes'
import type { ExamHost } from '../model/contract.ts'
import * as answering from './answers/answering.ts'
import * as booking from './answers/booking.ts'
import * as heartsAndLevels from './answers/heartsAndLevels.ts'
import * as lightningSave from './answers/lightningSave.ts'
import * as reports from './answers/reports.ts'
import * as otherAnswers from './dormant/otherAnswers.ts'
import * as otherSpeech from './dormant/otherSpeech.ts'
import * as otherSteps from './dormant/otherSteps.ts'
import { ExamState } from './ExamState.ts'
import * as partClock from './flow/partClock.ts'
import * as partChanges from './flow/parts.ts'
import * as questionFlow from './flow/questionFlow.ts'
import * as teamPacing from './flow/teamPacing.ts'
import * as preparing from './setUp/preparing.ts'
import * as setUp from './setUp/setUp.ts'
import * as speech from './speech/speech.ts'
import { viewTests } from './viewTests.ts'

const parts = [
  setUp,
  preparing,
  questionFlow,
  partClock,
  partChanges,
  teamPacing,
  answering,
  booking,
  heartsAndLevels,
  lightningSave,
  reports,
  speech,
  otherAnswers,
  otherSpeech,
  otherSteps,
] as const

/**
 * A contest in several timed parts, from the host's hand-over to "goFinish". `ExamFrame` is what it shows,
 * `ExamState` what it knows, and each module above one concern of what it does. It lives as long as the page.
 */
export class Exam extends Object.assign(withParts(ExamState, parts), viewTests) implements ExamHost {
  /** Throws when the hand-over can't be played. */
  constructor(param: unknown) {
    super()
    this.init(param)
  }
}
