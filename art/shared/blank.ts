import { type Picture, picture } from '../picture.ts'

/** Pictures that are asked for but never seen. */
export const blanks = (...paths: string[]): Picture[] => paths.map(path => picture(path, 1, 1, ''))
