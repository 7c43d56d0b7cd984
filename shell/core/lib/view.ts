import { confirmBox } from './dialogs.ts'

/** Whoever can put a question to the user. */
export interface View {
  $confirm: typeof confirmBox
}

/** Asks in a box of the widget kit, as every screen does. */
export const kitView: View = { $confirm: confirmBox }
