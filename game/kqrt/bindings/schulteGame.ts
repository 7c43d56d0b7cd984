/*
 * Binds the components of the `schulteGame` package: each class names its parts with their stage
 * classes, and its controllers and transitions by name alone. Smaller components serve as parts of
 * larger ones, up to the game view, which holds the answer box, the lose panel, the alert and a
 * component of the `common` package. The binder at the end takes them all.
 */
import { Box, Button, Image, Label } from '#stage'
import { binder, binding, controllers, each, IconLoader, PercentBar, transitions } from '#stage/packages'
import { UI_RinghtOrWrongView } from './common.ts'

const name = 'schulteGame'

export class UI_AlertView extends binding(
  name,
  'AlertView',
  each(Button, 'btnOK', 'btnCancel', 'btnClose'),
) {}

export class UI_AnswerBox extends binding(name, 'AnswerBox', {
  ...each(Button, 'num_0', 'num_1', 'num_2', 'num_3', 'num_4', 'num_5', 'num_6', 'num_7', 'num_8', 'num_9'),
  ...each(Button, 'num_dot', 'num_39', 'num_del', 'num_clear', 'num_ok', 'num_again'),
  ...each(Image, 'tipPng', 'boardBox'),
  keyboardReplyNode: Label,
  ...controllers('status'),
  ...transitions('win', 'lose', 'tip', 'hideTip'),
}) {}

export class UI_BeeBox extends binding(name, 'BeeBox', {
  box: Image,
  info: Label,
  ...controllers('color', 'status'),
  ...transitions('RightEffect', 'WrongEffect', 'NormalEffect'),
}) {}

export class UI_EmptyBox extends binding(name, 'EmptyBox', { bg: Image }) {}

/**
 * Has to stand below `UI_EmptyBox`: the parts are evaluated when the class is defined, and a class
 * can't be read before its own definition.
 */
export class UI_BoxWindow extends binding(name, 'BoxWindow', {
  centerBox: UI_EmptyBox,
  tipBg: Image,
  gameRollTip: Label,
  ...transitions('tipAni'),
}) {}

export class UI_GameLose extends binding(name, 'GameLose', {
  bg: Image,
  centerBox: Box,
  ...each(Button, 'btnReplay', 'btnShare', 'btnExit'),
  ...each(Label, 'time', 'wrongNum', 'rightNum'),
  ...controllers('stars', 'cWin'),
  ...transitions('loseAni'),
}) {}

/**
 * Comes after the answer box, the lose panel and the alert for the same reason.
 */
export class UI_GameView extends binding(name, 'GameView', {
  bg: Image,
  ...each(IconLoader, 'love1', 'love2', 'love3'),
  ...each(Box, 'loves', 'maskPanel'),
  ...each(Label, 'indexNum', 'gameTip'),
  bar: PercentBar,
  btnClose: Button,
  answerBox: UI_AnswerBox,
  losePanel: UI_GameLose,
  alertView: UI_AlertView,
  rightOrWrong: UI_RinghtOrWrongView,
  ...controllers('cStatus', 'cBar', 'cTips'),
}) {}

/**
 * A new component has to be added here as well; its class alone doesn't reach the binder.
 */
export const schulteGameBinder = binder(
  UI_AlertView,
  UI_BoxWindow,
  UI_BeeBox,
  UI_EmptyBox,
  UI_GameLose,
  UI_AnswerBox,
  UI_GameView,
)
