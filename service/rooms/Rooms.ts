/*
 * Builds a room for each plan and looks it up by id. The rooms share one counter, so no two of
 * their rounds get the same id, and the first gets 1.
 */
import { Refused } from '../refused.ts'
import { Room, type World } from './Room.ts'
import type { RoomPlan } from './types.ts'

/** All rooms of the service. */
export class Rooms {
  private readonly byId: Map<number, Room>

  constructor(plans: readonly RoomPlan[], world: Omit<World, 'nextRoundId'>) {
    let lastRoundId = 0
    const shared = { ...world, nextRoundId: () => ++lastRoundId }
    this.byId = new Map(plans.map(plan => [plan.id, new Room(plan, shared)]))
  }

  find(id: number): Room | undefined {
    return this.byId.get(id)
  }

  get(id: number): Room {
    // `find` leaves absence to the caller; here it becomes a refusal.
    const room = this.find(id)
    if (!room) throw new Refused('房间不存在')
    return room
  }

  all(): Room[] {
    return [...this.byId.values()]
  }

  stop(): void {
    for (const room of this.all()) room.stop()
  }
}
