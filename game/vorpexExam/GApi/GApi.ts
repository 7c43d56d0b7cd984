/*
 * Creates the one bridge that the page's modules share, with `answersItself` set from `isDebug`.
 */
import type { ClassroomMethods } from '#common/bridge/methods'
import { PageBridge } from '#shared/PageBridge'
import { isDebug } from '../state/address.ts'

class ClassroomBridge extends PageBridge<ClassroomMethods> {
  protected override answersItself = isDebug
}

export const GApi = new ClassroomBridge()
