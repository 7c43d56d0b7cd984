/** What the page publishes of the placement test. */
export {
  math_getWeight,
  math_roundToFixed,
  math_weightedRandomIndex,
  method__allocatePoints,
  method__mode_watch_calculateUnknown,
  method__mode_watch_get_score,
} from '#common/placement'
export { $_mathod_cache, $_questing_cache } from './cache.ts'
export { method__get_param, method__get_ques } from './engine.ts'
export * from './numbers.ts'
export { initListenScoreTable, method__distribution_params, method__watch_get_something } from './scored.ts'
