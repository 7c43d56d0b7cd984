/*
 * Gathers the mini-games' classes into one module, some exported directly and others grouped in
 * objects.
 */
import { GameData24, PointData } from './point24/GameData24.ts'
import { BeeBox } from './schulte/BeeBox.ts'
import { BoxWindow } from './schulte/BoxWindow.ts'
import { GameData, QuestionConfig } from './schulte/GameData.ts'
import { SchulteSceneView } from './schulte/SchulteSceneView.ts'
import { WindowFactory, WindowName, windowSortingOrder } from './windowFactory/WindowFactory.ts'

/** The mini-games' classes, as the page shows them under `games`. */
export { AnswerBoxView } from './schulte/AnswerBoxView.ts'
export { GameSchulte } from './schulte/GameSchulte.ts'
export { GameWindow } from './schulte/GameWindow.ts'
export { WelcomeWindow } from './schulte/WelcomeWindow.ts'
export * as utils from './utils/index.ts'
export const point24 = { GameData24, PointData }
/**
 * As a constant object it carries the classes as values only: `schulte.GameData` can be
 * constructed, but can't be used as a type name.
 */
export const schulte = { BeeBox, BoxWindow, GameData, QuestionConfig, SchulteSceneView }
export const windowFactory = { WindowFactory, WindowName, windowSortingOrder }
