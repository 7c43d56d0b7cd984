import { type Ref, ref, shallowRef, watch } from 'vue'
import { Api, type RoomRecord } from '../../core/api/index.ts'
import { failureText } from '../../core/lib/failures.ts'
import { useUser } from '../../core/store/index.ts'

const period = 5000

/** The rooms of a signed-in student, asked for again and again while the screen is shown. */
export function useRoomList(isSignedIn: Ref<boolean>): {
  /** Nothing until the service has answered for the first time. */
  rooms: Readonly<Ref<readonly RoomRecord[] | undefined>>
  /** Why the list can't be brought up to date; empty when it is. */
  trouble: Readonly<Ref<string>>
} {
  const rooms = shallowRef<readonly RoomRecord[]>()
  const trouble = ref('')
  let asked = 0
  let answered = 0

  async function ask(): Promise<void> {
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
  }

  watch(isSignedIn, (_signedIn, _before, onCleanup) => {
    void ask()
    const timer = setInterval(ask, period)
    onCleanup(() => clearInterval(timer))
  })
  return { rooms, trouble }
}
