import type { Entries } from './entries.ts'
import { account } from './texts/account.ts'
import { castle } from './texts/castle.ts'
import { contest } from './texts/contest.ts'
import { exam } from './texts/exam.ts'
import { home } from './texts/home.ts'
import { names } from './texts/names.ts'
import { notices } from './texts/notices.ts'
import { room } from './texts/room.ts'
import { rules } from './texts/rules.ts'
import { settings } from './texts/settings.ts'
import { shell } from './texts/shell.ts'
import { testRules } from './texts/testRules.ts'

/** The areas that the texts are kept by; each text stands in one of them. */
export const areas = {
  account,
  home,
  settings,
  notices,
  shell,
  testRules,
  names,
  rules,
  room,
  exam,
  castle,
  contest,
}

/** Every text by its variant: 1 everywhere, 2 on the keypad. */
export const dictionary: Readonly<Record<number, Entries>> = {
  1: Object.assign({}, ...Object.values(areas)),
  2: { 确定: ['Enter', '완료', 'ГОТОВО', '決定'] },
}
