import type { RoundPlayer } from '#common/wire/room'
import type { DuelBoard, DuelPanel } from '../../model/duel.ts'
import { duelOfRound, isTeaching } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'

export interface DuelGame {
  panel(exam: Exam): DuelPanel
  /** `players` as the room has booked them, if the viewer comes back into the round. */
  board(players: RoundPlayer[] | undefined): DuelBoard
}

/** The games whose code has arrived; each enters itself when the waiting room loads it for a round. */
export const duelGames: { castle?: DuelGame; relay?: DuelGame } = {}

/** A round that is played as a duel game: a board, and a panel that takes the questions. */
export class Duel {
  gameAction: DuelPanel | undefined
  gameTemplate: DuelBoard | undefined

  /** Sets up what stands around the questions. The panel comes first and the board last, as each looks at the other. */
  initRound(this: Exam): void {
    const duel = duelOfRound()
    const game = duel && duelGames[duel]
    const panel = game?.panel(this)
    this.gameAction = panel
    if (!isTeaching()) this.initPk()
    if (!game || !panel) return
    this.gameTemplate = this.addChild(game.board(this.rankInfo.pkRoundPlayerVOList))
    this.gameTemplate.zOrder = 1
    this.addChild(panel).zOrder = 2
    this.notice.standOverBoard()
    const { timeNode, timeNode2 } = this
    for (const label of [timeNode, timeNode2])
      label.set({ zOrder: 2, color: '#ffffff', stroke: 4, strokeColor: '#000000' })
    // A level's time stands between the question and the keypad.
    timeNode.top = panel.qLabelBox.y + panel.qLabelBox.height + 10
  }
}
