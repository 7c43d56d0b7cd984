import { recordOf } from '#common/read'

/** Shows objects on the page, and layouts under its `ui`, for whoever looks into the running page. */
export function publish(objects: object, layouts: object = {}): void {
  Object.assign(window, objects, { ui: { ...recordOf(Reflect.get(window, 'ui')), ...layouts } })
}
