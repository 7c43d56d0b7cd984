/*
 * Gathers the mini-games' helpers, with the hub and event names joined as Events.
 */
import { Dispatcher } from './Events/Dispatcher.ts'
import { EventName } from './Events/EventName.ts'

export { CommonUtils } from './CommonUtils.ts'
export { NumberStepper } from './NumberStepper.ts'
export const Events = { Dispatcher, EventName }
