/** Contests are held in Chinese, whatever language the shell speaks. */
export const FONT_TYPE: string = 'CN'
