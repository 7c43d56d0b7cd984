import type { ClassroomMethods } from '#common/bridge/methods'
import { PageBridge } from '#shared/PageBridge'

export const GApi = new PageBridge<ClassroomMethods>()
