/*
 * Runs a room's rounds as a loop of waiting and acting. Pages, teachers and simulated classmates
 * change the record through the public methods; a change that can affect the round's course ends
 * in `carryOn`, which notes since when the room has been empty, ready or done, asks `nextStep`
 * what comes next and puts that one step on the clock. When its time comes `act` carries it out,
 * and the loop goes round again. Classmates answer through the same `answer` method as real
 * students, and events reach the connected pages through `lines`.
 */
import type { QuestionBlock } from '#common/wire/questions'
import type { Answer } from '#common/wire/room'
import { CastleGame } from '../castle/CastleGame.ts'
import type { Clock } from '../clock.ts'
import type { Pace } from '../pace.ts'
import { makeQuestions } from '../questions/generator.ts'
import type { Random } from '../random.ts'
import { Refused } from '../refused.ts'
import { Crowd, type Hall } from './Crowd.ts'
import { type Action, nextStep, type Situation } from './course.ts'
import { Errands } from './Errands.ts'
import { type Line, Lines } from './Lines.ts'
import { addBlock, isOpen, newRound, nextPlace, ranking, results, takeAnswer } from './round.ts'
import { everySound, type Player, type RoomPlan, type Round } from './types.ts'

/** What the rooms share. */
export interface World {
  clock: Clock
  pace: Pace
  random: Random
  isSimulated(userId: number): boolean
  addCredit(userId: number, points: number): void
  nextRoundId(): number
}

/** More questions are added when a player of a timed round has fewer than this many left. */
const fewQuestions = 5

/** One room and its rounds. Its record always changes before the pages hear of it. */
export class Room implements Hall {
  round: Round | undefined
  /** While a round is played as the castle game. */
  castle: CastleGame | undefined
  music = everySound
  /** The members who are there, simulated ones included. */
  readonly online = new Set<number>()

  private readonly lines: Lines
  private readonly crowd: Crowd
  private readonly rankingErrand: Errands
  private rankedAt = 0
  private warnedAt = 0
  private gathered = false
  /**
   * When each condition began to hold, undefined while it does not; `returned` is set by `looked`
   * and cleared by `create`.
   */
  private readonly since: Pick<Situation, 'empty' | 'ready' | 'done' | 'returned'> = {}
  private cancelStep = () => {}

  constructor(
    readonly plan: RoomPlan,
    private readonly world: World,
  ) {
    const { clock, pace, random } = world
    this.lines = new Lines(clock)
    this.crowd = new Crowd(plan.members.filter(world.isSimulated), this, clock, pace, random)
    this.rankingErrand = new Errands(clock)
    this.carryOn()
  }

  enter(line: Line): void {
    if (this.castle)
      line.send({ event: 'SERVER_GAME_INFO', data: this.castle.info, times: this.world.clock.now() })
    this.lines.add(line)
    if (line.role === 'student') {
      this.online.add(line.userId)
      this.lines.tell('SERVER_PLAYER_ENTRY_ROOM', line.userId)
    }
    this.gather()
    this.carryOn()
  }

  leave(line: Line): void {
    if (!this.lines.remove(line)) return
    // Another page of the same student may have taken this one's place.
    if (line.role === 'student' && !this.lines.students.includes(line.userId)) {
      this.online.delete(line.userId)
      this.lines.tell('SERVER_PLAYER_LEAVE_ROOM', line.userId)
    }
    this.carryOn()
  }

  /** A page has loaded the room: after a round this means that its end screen has been left. */
  looked(userId: number): void {
    if (this.isLive || !this.lines.students.includes(userId)) return
    // The first student to come back starts the wait; later ones do not prolong it.
    this.since.returned ??= this.world.clock.now()
    this.carryOn()
  }

  arrive(userId: number): void {
    if (this.online.has(userId)) return
    this.online.add(userId)
    this.lines.tell('SERVER_PLAYER_ENTRY_ROOM', userId)
  }

  setReady(userId: number, ready: boolean): void {
    if (this.round?.status !== 'INIT') throw new Refused('现在不能准备')
    this.player(this.round, userId).ready = ready
    this.lines.tell(ready ? 'SERVER_PLAYER_READY' : 'SERVER_PLAYER_CANCEL_READY', userId)
    this.carryOn()
  }

  answer(userId: number, answer: Answer): void {
    if (!this.round) throw new Refused('这一轮已经结束')
    const player = this.player(this.round, userId)
    takeAnswer(this.round, player, answer, this.world.clock.now())
    if (this.world.isSimulated(userId)) this.castle?.classmateAnswered(userId, answer.a === 'T')
    this.tellRanking(this.round)
    this.refill(this.round, player)
    this.carryOn()
  }

  setMusic(music: typeof everySound): void {
    this.music = music
    this.lines.tell('SERVER_MUSIC_SETTING', JSON.stringify(music))
  }

  /** Does a step at once, as a teacher may; one that does not fit the round is refused. */
  command(action: 'create' | 'start' | 'warn' | 'destroy'): void {
    const status = this.round?.status
    const fits = {
      create: !isOpen(this.round),
      start: status === 'INIT',
      warn: status === 'RUNNING',
      destroy: this.isLive,
    }
    if (!fits[action]) throw new Refused('这一轮现在不能这样操作')
    this.act(action)
    this.carryOn()
  }

  stop(): void {
    this.cancelStep()
    this.castle?.stop()
    this.crowd.rest()
    this.rankingErrand.dropAll()
  }

  private get isLive(): boolean {
    return this.round?.status === 'INIT' || isOpen(this.round)
  }

  private player(round: Round, userId: number): Player {
    const player = round.players.find(other => other.userId === userId)
    if (!player) throw new Refused('该玩家不在房间')
    return player
  }

  /** Finds the next step and waits for it; runs after every change. */
  private carryOn(): void {
    const { clock, pace } = this.world
    const now = clock.now()
    // Only one step is awaited at a time; without this an outdated one would still be carried out.
    this.cancelStep()
    this.noteConditions(now)
    const situation: Situation = {
      status: this.round?.status,
      startedAt: this.round?.startedAt ?? 0,
      warnedAt: this.warnedAt,
      gathered: this.gathered,
      teacher: this.lines.hasTeacher,
      ...this.since,
    }
    const step = nextStep(situation, this.plan, pace)
    if (!step) return
    // A step whose time has passed gets a delay of 0 and still goes through the clock.
    this.cancelStep = clock.after(Math.max(0, step.at - now), () => {
      this.act(step.action)
      this.carryOn()
    })
  }

  private noteConditions(now: number): void {
    const players = this.round?.players ?? []
    const students = players.filter(({ userId }) => this.lines.students.includes(userId))
    const classmates = players.filter(({ userId }) => this.crowd.ids.includes(userId))
    // `every` holds for an empty list, so a connected student is asked for first; classmates count
    // for `ready` but not for `done`.
    const conditions = {
      empty: this.lines.isEmpty,
      ready: students.length > 0 && [...students, ...classmates].every(({ ready }) => ready),
      done: students.length > 0 && students.every(({ finished }) => finished),
    }
    for (const name of ['empty', 'ready', 'done'] as const) {
      // Ready at 5000 and still ready at 7000 keeps 5000; one mark taken back clears it, and ready
      // again at 9000 starts from 9000.
      this.since[name] = conditions[name] ? (this.since[name] ?? now) : undefined
    }
  }

  private act(action: Action): void {
    const { round } = this
    if (action === 'create') this.create()
    else if (action === 'disperse') this.disperse()
    else if (round && action === 'start') this.start(round)
    else if (round && action === 'warn') this.warn(round)
    else if (round) this.finish(round, action === 'destroy' ? 'DESTORY' : 'FINISHED')
  }

  private create(): void {
    const { plan, world } = this
    const blocks = plan.blocks.map((_, index) => this.makeBlock(index))
    this.round = newRound(world.nextRoundId(), (this.round?.number ?? 0) + 1, plan.members, blocks)
    // Otherwise a return from the last round's end screen would count for the end of this one too.
    this.since.returned = undefined
    // Works on the new round's players, and resets `gathered`, without which the `gather` below
    // could do nothing.
    this.disperse()
    this.lines.tell('SERVER_ROUND_HAS_CREATED')
    this.gather()
  }

  /** The classmates come as soon as somebody is there to see them. */
  private gather(): void {
    if (this.gathered || this.lines.isEmpty || this.round?.status !== 'INIT') return
    this.gathered = true
    this.crowd.gather()
  }

  private disperse(): void {
    this.crowd.rest()
    this.gathered = false
    for (const player of this.round?.players ?? []) player.ready = false
    // In an empty room the classmates vanish without an event and arrive anew for the next
    // visitor; while a page is connected they stay.
    if (this.lines.isEmpty) for (const id of this.crowd.ids) this.online.delete(id)
  }

  private start(round: Round): void {
    round.status = 'RUNNING'
    // Set before the crowd plays, because it times its answers from here; the event carries the
    // same instant.
    round.startedAt = this.world.clock.now()
    this.lines.tell('SERVER_START_ROUND', undefined, round.startedAt)
    if (this.plan.kind.game.gameType === 'castle') this.defend(round)
    else this.crowd.play(round, this.plan.kind.game)
  }

  private defend(round: Round): void {
    const { game } = this.plan.kind
    // `setReady` throws once the round is running, so marks still pending must not come due while
    // the game has yet to begin.
    this.crowd.rest()
    this.castle = new CastleGame(round.id, this.plan.members, game, {
      ...this.world,
      tell: (event, data) => this.lines.tell(event, data),
      present: () => [...this.lines.students, ...this.crowd.ids],
      begun: () => this.crowd.play(round, game),
      // Goes through `command` so that the next step is planned from the warning; the status check
      // comes first because `command` throws on a round already warned.
      wallFallen: () => round.status === 'RUNNING' && this.command('warn'),
    })
    this.castle.seat(this.crowd.ids)
  }

  private warn(round: Round): void {
    round.status = 'WILL_BE_CLOSED'
    this.warnedAt = this.world.clock.now()
    this.lines.tell('SERVER_ROUND_WILL_BE_CLOSED')
  }

  /**
   * The errands are dropped so that neither a classmate's answer nor a ranking follows the end.
   * Points are credited for a destroyed round as well, and the round's record stays until the next
   * one is created.
   */
  private finish(round: Round, status: 'FINISHED' | 'DESTORY'): void {
    round.status = status
    this.crowd.rest()
    this.rankingErrand.dropAll()
    for (const { userId, score } of round.players) this.world.addCredit(userId, score)
    this.castle?.finish()
    this.castle = undefined
    this.lines.tell('SERVER_ROUND_CLOSED', results(round))
  }

  /**
   * Pushes lie at least `pace.ranking` apart. With 250, a push at 1000 and answers at 1100 and
   * 1200, the second answer replaces the waiting push by another one that is also due at 1250. The
   * time counts from the last push, so steady answering cannot put it off.
   */
  private tellRanking(round: Round): void {
    const { clock, pace } = this.world
    this.rankingErrand.dropAll()
    this.rankingErrand.after(Math.max(0, this.rankedAt + pace.ranking - clock.now()), () => {
      this.rankedAt = clock.now()
      this.lines.tell('SERVER_PUSH_ROOM_RANK', ranking(round))
    })
  }

  /**
   * Keeps a timed round supplied: 60 questions with place 56 next leave 4, and a block is added to
   * the whole round.
   */
  private refill(round: Round, player: Player): void {
    const left = player.list.length - nextPlace(round, player)
    if (!this.plan.kind.game.timeLimitMode || left >= fewQuestions) return
    // The plan's blocks are used in turn: with 3 of them, a round that holds 3 gets the first
    // again, then the second.
    const block = this.makeBlock(round.blocks.length % this.plan.blocks.length)
    addBlock(round, block)
    this.lines.tell('SERVER_CREATE_QUESTIONS_SUCCESS', [block])
  }

  private makeBlock(index: number): QuestionBlock {
    const { templates, ...source } = this.plan.blocks[index]
    const questions =
      'questions' in source ? source.questions : makeQuestions(source.params, this.world.random)
    return { templates, questions }
  }
}
