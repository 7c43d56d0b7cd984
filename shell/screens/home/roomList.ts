import { type Ref, ref, shallowRef, type WatchCallback, watch } from 'vue'
import { log } from '#common/log'
import type { RoomEntry } from '#common/wire/roomEntry'
import { Api } from '../../core/api/index.ts'
import { vorpexBsInfo } from '../../core/catalogue.ts'
import { failureText } from '../../core/lib/failures.ts'
import { learnServiceTime, serviceTime } from '../../core/serviceTime.ts'
import { useUser } from '../../core/store/index.ts'
import { listRooms } from './rooms.ts'

const period = 5000

/** Some tablets run ahead. */
const largestLead = 2 * 24 * 3600_000

/** The rooms of contests that haven't begun, or not for long: there a wrong clock matters. */
const roomsInDoubt = (rooms: readonly RoomEntry[]) =>
  listRooms(rooms, vorpexBsInfo, serviceTime() - largestLead).rooms.filter(({ hide }) => hide)

/** The rooms of a signed-in student, asked for again and again while the screen is shown. */
export function useRoomList(isSignedIn: Readonly<Ref<boolean>>) {
  /** Nothing until the service has answered for the first time. */
  const rooms = shallowRef<readonly RoomEntry[]>()
  /** Why the list can't be brought up to date; empty when it is. */
  const trouble = ref('')
  const getRoomsInterval = shallowRef<ReturnType<typeof setInterval>>()
  let asked = 0
  let answered = 0

  async function getRooms(): Promise<void> {
    if (!(Number(useUser().userId) > 0)) return
    const turn = ++asked
    let list = rooms.value
    let reason = ''
    try {
      list = (await Api.Vorpex.getStudentSimplePkRoomList({ userId: useUser().userId })).payload
    } catch (error) {
      reason = failureText(error)
    }
    // A late answer says less than one that has overtaken it.
    if (turn < answered) return
    answered = turn
    rooms.value = list
    trouble.value = reason
    const [doubtful] = roomsInDoubt(list ?? [])
    if (doubtful) learnServiceTime(doubtful.roomId).catch(log.debug)
  }

  const follow: WatchCallback<boolean> = (signedIn, _before, onCleanup) => {
    if (!signedIn) return
    void getRooms()
    getRoomsInterval.value = setInterval(getRooms, period)
    onCleanup(() => clearInterval(getRoomsInterval.value))
  }
  watch(isSignedIn, follow, { immediate: true })
  return { rooms, trouble, getRooms, getRoomsInterval }
}
