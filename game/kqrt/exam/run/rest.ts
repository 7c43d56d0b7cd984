/** The rest between two parts. */

import { timers } from '#stage'
import { retryHosted } from '../../games/hostedScripts.ts'
import { firstOfPart } from '../../model/plan.ts'
import type { PartsFrame } from './partsFrame.ts'
import type { Run } from './RunState.ts'

interface Resting extends Run, PartsFrame {
  /** One beat of the rest, given the index of the question that follows it. */
  intermissionTime(first: number): void
  updateTopProgressBar(): void
}

/** Seconds. */
const usualRest = 30

/** The run is in its new part already; a reload from now on goes on there. */
export function beginRest(run: Resting, seconds = run.partWaitTime[run.modeIndex - 1] || usualRest): void {
  const { store } = run
  const first = firstOfPart(run.questionsArr, run.modeIndex)
  store.keep('remainingTime', run.timeLimit)
  store.keep('correctAnswerCount', 0)
  store.keep('modelevel', 0)
  store.keep('modelevelCurrent', first)

  run.restTime = seconds
  run.endTimes = timers.now() + seconds * 1000
  run.intermissionBox.visible = true
  run.barSprite.set({ index: 0, interval: 140 }).play()
  run.updateTopProgressBar()
  timers.loop(100, run, run.intermissionTime, [first])
  timers.everyTick(run, growGrass)
  run.intermissionTime(first)
  retryHosted()
}

/** Shows how long it is until the part with this name. Tells whether the rest is over. */
export function countRest(run: Resting, name: string): boolean {
  const seconds = Math.round(restLeft(run) / 1000)
  run.intermissionText.text = `${name && `“${name}”`}还有 ${seconds} 秒即将开始，准备好了吗！`
  growGrass.call(run)
  return seconds <= 0
}

export function endRest(run: Resting): void {
  timers.clear(run, run.intermissionTime)
  timers.clear(run, growGrass)
  run.barSprite.stop()
  run.intermissionBox.visible = false
}

/** In every frame, so that the runner doesn't jerk. */
function growGrass(this: Resting): void {
  this.drawRest(1 - restLeft(this) / (this.restTime * 1000))
}

const restLeft = ({ endTimes }: Run): number => Math.max(endTimes - timers.now(), 0)
