/*
 * Holds the state of one duel room and the players in it. Room fields are overwritten by `set`,
 * while players come, go and change one by one, found by their `userId`.
 */
import { defineStore } from 'pinia'
import { log } from '#common/log'
import { copyKnown } from './copyKnown.ts'

export interface PkPlayer {
  /**
   * Compared with `===`, so 7 and "7" are different players; an id must keep its type.
   */
  userId: number | string
  seq?: number
  name?: string
  realname?: string
  avatarUrl?: string
  robot?: string
  groupId?: number
  status?: string
}

const noRoom = () => ({
  roomId: 0,
  roomName: '',
  roomSubtitle: '',
  roomPassword: '',
  roomType: '',
  roomCount: 0,
  owner: { userId: '', realname: '' },
  users: [] as PkPlayer[],
  questions: [] as unknown[],
  templates: [] as unknown[],
  /** The abacus rules in the student's order; dropped when a standard changes. */
  catalogs: null as object | null,
  mqttConfig: {
    cleanSession: false,
    useTLS: false,
    mqttVersion: 0,
    port: 0,
    qos: 0,
    clientId: '',
    host: '',
    password: '',
    serviceId: '',
    subscribeTopic: '',
    topic: '',
    username: '',
  },
  questionParam: null as object | null,
})

type Room = ReturnType<typeof noRoom>

/** The room of a team duel. */
export const usePk = defineStore('pk', {
  state: noRoom,
  actions: {
    // `owner` is taken out and merged by itself: `{ owner: { realname: 'A' } }` keeps the owner's
    // `userId`. Other nested values, such as `mqttConfig`, are replaced whole.
    set({ owner = {}, ...values }: Partial<Omit<Room, 'owner'>> & { owner?: Partial<Room['owner']> }) {
      copyKnown(this.$state, values)
      copyKnown(this.owner, owner)
    },
    usersPush(player: PkPlayer) {
      this.users.push(player)
    },
    usersDel(userId: PkPlayer['userId']) {
      const index = this.users.findIndex(player => player.userId === userId)
      // An unknown player gives -1, and `splice(-1, 1)` would remove the last one.
      if (index >= 0) this.users.splice(index, 1)
    },
    userUpdate(values: PkPlayer) {
      log.debug('[Store.pk userUpdate] opts: ', values)
      const player = this.users.find(({ userId }) => userId === values.userId)
      // The names are spelled out because a player may still lack optional fields, which its own
      // keys wouldn't list.
      if (player)
        copyKnown(player, values, ['seq', 'name', 'realname', 'avatarUrl', 'robot', 'groupId', 'status'])
    },
  },
})
