/** The class of a 16:9 screen; lower ones are narrow. */
export const wideScreen = 1.78

/** Width by height, rounded up to hundredths. */
export const screenScaleOf = (width: number, height: number): number =>
  Math.ceil((width * 100) / height) / 100

/** The last of the classes that is nearer to the screen's shape than 16:9 is. */
export function screenAdaptOf(screenScale: number): number {
  const distance = (to: number) => Math.round(Math.abs(screenScale - to) * 100)
  return [2, 1.6, 1.34].findLast(each => distance(each) < distance(wideScreen)) ?? wideScreen
}
