export type Platform = 'android' | 'ios' | 'browser'

/** By the browser's own account. An iPad calls itself a Macintosh, but no Mac has a touch screen. */
export function findSystem({
  userAgent,
  maxTouchPoints,
}: Pick<Navigator, 'userAgent' | 'maxTouchPoints'>): Platform {
  if (userAgent.includes('Android')) return 'android'
  const isTablet = userAgent.includes('Macintosh') && maxTouchPoints > 1
  return isTablet || /iPhone|iPad/.test(userAgent) ? 'ios' : 'browser'
}
