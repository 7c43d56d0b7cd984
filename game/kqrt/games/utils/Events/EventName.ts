/*
 * Builds the table of event names: those listed stand for themselves through namesOf, and two
 * window events stand for a text instead.
 */
import { namesOf } from '../namesOf.ts'

/**
 * Without as const the names would widen to string, and the table's type would lose its exact
 * keys.
 */
const selfNamed = [
  'QUESTION_LOAD_FINISH',
  'GAME_EXIT',
  'GAME_START',
  'GAME_OVER',
  'GAME_PAUSE',
  'GAME_CONTINUE',
  'GAME_TIME',
  'GAME_SCORE',
  'GAME_TIPS',
  'GAME_WIN',
  'GAME_FAIL',
  'GAME_RESTART',
  'QUESTION_ANSWER',
  'RESET_BOARD',
  'BOARD_CHANGE',
  'WAITING_BOARD',
  'QUESTION_NUM',
  'NumDispear',
  'NumWrong',
  'NumWrongDelayTip',
  'RESET_PROGRESS',
  'HIDE_PROGRESS',
  'BOX_FINISH',
  'Schulte_Game_Close',
  'ANSWERBOX_AGAIN',
  'RefRankWindowInfo',
  'GetPlayerRankInfo',
] as const

/** What the mini-games' objects tell each other. */
export const EventName = {
  ...namesOf(selfNamed),
  RefMainWindow_UI: '刷新主界面',
  OpenMainWindow_UI: '打开主界面',
} as const
