import { contestGroups } from '../data/contests.ts'
import { Refused } from '../refused.ts'
import { ContestRun, type ContestWorld } from './ContestRun.ts'

/** The present run of every group. */
export class Contests {
  /** The last live report of each user. */
  readonly views = new Map<number, string>()
  private readonly runs = new Map<number, ContestRun>()

  constructor(private readonly world: ContestWorld) {
    // Another number after each start of the service, so that no page resumes a run of the one before.
    const round = Math.floor(world.clock.now() / 1000)
    for (const group of Object.values(contestGroups))
      this.runs.set(group.groupId, new ContestRun(group, round, world))
  }

  get(groupId: string | undefined): ContestRun {
    const run = this.runs.get(Number(groupId))
    if (!run) throw new Refused('没有这个比赛组')
    return run
  }

  /** New questions and no answers; the timetable waits for its first poll. */
  renew(groupId: string | undefined): void {
    const { group, round } = this.get(groupId)
    this.runs.set(group.groupId, new ContestRun(group, round + 1, this.world))
  }

  /** For the control page. */
  timetables() {
    return [...this.runs.values()]
      .filter(({ group }) => group.groupType !== 0)
      .map(run => ({
        ...run.group,
        questions: run.paper.questions.length,
        status: run.hasBegun ? run.status() : undefined,
        leader: run.ranking()[0],
      }))
  }
}
