/*
 * Plays the simulated members of a room by calling back into the hall at times drawn at random. In
 * a round each classmate has one chain of errands: think about a question, wait, answer, think
 * about the next, until the list ends, the player has finished or the levels run out. All waits go
 * through one set of errands, so that a single `rest` silences the whole crowd.
 */
import { timetable } from '#common/levels'
import { screenSize } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import type { GameSettings } from '#common/wire/settings'
import type { Clock } from '../clock.ts'
import type { Pace } from '../pace.ts'
import type { Random } from '../random.ts'
import { answerTime, drawManner, type Manner, rightAnswer, wrongAnswer } from './classmates.ts'
import { Errands } from './Errands.ts'
import { type Asked, askedAt, comesAgain, nextPlace } from './round.ts'
import type { Player, Round } from './types.ts'

/** What the simulated classmates can do in their room. */
export interface Hall {
  arrive(userId: number): void
  setReady(userId: number, ready: boolean): void
  answer(userId: number, answer: Answer): void
}

/** The simulated classmates of one room: they come, get ready and answer. */
export class Crowd {
  private readonly errands: Errands

  constructor(
    readonly ids: readonly number[],
    private readonly hall: Hall,
    private readonly clock: Clock,
    private readonly pace: Pace,
    private readonly random: Random,
  ) {
    this.errands = new Errands(clock)
  }

  /**
   * Both delays share one draw, the arrival being a fraction of the other, so nobody is ready
   * before arriving.
   */
  gather(): void {
    for (const id of this.ids) {
      const readyAfter = this.random() * this.pace.gather
      this.errands.after(readyAfter * this.random(), () => this.hall.arrive(id))
      this.errands.after(readyAfter, () => this.hall.setReady(id, true))
    }
  }

  play(round: Round, game: GameSettings): void {
    this.rest()
    for (const player of round.players) {
      if (!this.ids.includes(player.userId)) continue
      this.hall.arrive(player.userId)
      this.think(round, game, player, drawManner(this.pace.thinking, this.random))
    }
  }

  rest(): void {
    this.errands.dropAll()
  }

  private think(
    round: Round,
    game: GameSettings,
    player: Player,
    manner: Manner,
    previous?: Asked,
    place = nextPlace(round, player),
  ): void {
    const asked = askedAt(round, player, place)
    if (!asked || player.finished) return
    // A relay race is counted down before its first notice.
    const notices = !previous && game.gameType === 'relay' ? 6.5 / 3 : 1
    const notice = asked.setting.group === previous?.setting.group ? 0 : notices * this.pace.notice
    const { levelIndex = 0 } = asked.setting
    // Levels count from 1; the default 0 looks up index -1, which gives no level, and `notice` is
    // used instead.
    const level = timetable(game, this.pace.notice)[levelIndex - 1]
    const elapsed = this.clock.now() - round.startedAt
    // A level that starts at 70000 with 65000 elapsed gives a wait of 5000; one already running
    // gives none.
    const wait = level ? Math.max(0, level.start - elapsed) : notice
    const delay = wait + answerTime(manner, asked, this.pace.thinking, this.random)
    if (level && elapsed + delay > level.end) {
      // The level's time is over before the answer.
      const next = player.list.findIndex(
        (_, at) => at > place && (askedAt(round, player, at)?.setting.levelIndex ?? 0) > levelIndex,
      )
      // Tries again from the first place of a later level, still at the same moment; `next` lies
      // beyond `place`, so this ends.
      if (next >= 0) this.think(round, game, player, manner, asked, next)
      return
    }
    this.errands.after(delay, () => {
      const isRight = this.random() < manner.accuracy
      this.hall.answer(player.userId, this.reply(round, game, player, place, asked, isRight))
      // Comes after the answer, because the default place is worked out anew from the player.
      this.think(round, game, player, manner, asked)
    })
  }

  /**
   * `player.wrong` does not count this answer yet, hence the one more taken off: 5 lives, 2 wrong
   * before and a wrong one now send 2.
   */
  private reply(
    round: Round,
    { lifeCount, timeLimitMode, levelSettings }: GameSettings,
    player: Player,
    place: number,
    { setting }: Asked,
    isRight: boolean,
  ): Answer {
    const right = rightAnswer(round, player, place)
    const isLast = place + screenSize(setting) >= player.list.length
    // A screen of 3 at place 34 of 37 is the last one, but a wrong answer whose question comes
    // again does not end the list.
    const isRepeated = !isRight && comesAgain(setting, player, place)
    return {
      a: isRight ? 'T' : 'F',
      i: place,
      u: isRight ? right : wrongAnswer(right, this.random),
      t: this.clock.now(),
      ...(isLast && !isRepeated && !timeLimitMode && levelSettings?.rule1 !== 1 && { isEnd: 'T' }),
      ...(lifeCount && { hp: lifeCount - player.wrong - (isRight ? 0 : 1) }),
    }
  }
}
