/*
 * Gives an exam its team bar: `initTeamBar` picks the kind by the round's game type, and the
 * update methods then carry the scores of the shared `StudentRankList` to it. For two teams the
 * totals become a share through `shareOf`, while the boats hold the list themselves and are only
 * told to update. Until a bar has been made, the updates and the light do nothing.
 */
import type { Label, Sprite } from '#stage'
import { $_RANK, StudentRankList } from '../../state/round.ts'
import type { Templates } from '../flow/Templates.ts'
import { lookOfRound } from '../round/gameTypes.ts'
import { BattleProgress } from './BattleProgress.ts'
import { shareOf, totalOf } from './race.ts'
import { SeaWaveProgress } from './SeaWaveProgress.ts'

type Whole = TeamBars & Sprite & Pick<Templates, 'view'> & { readonly timeNode: Label }

/** The strip across the top of a team round: the bar of two teams, or the boats of more. */
export class TeamBars {
  battleProgress: BattleProgress | undefined
  seawaveProgress: SeaWaveProgress | undefined

  /**
   * Undefined in game types other than "again" and "boat", so callers must allow for no bar.
   */
  get teamBar(): BattleProgress | SeaWaveProgress | undefined {
    return this.battleProgress ?? this.seawaveProgress
  }

  initTeamBar(this: Whole): void {
    const { gameType } = $_RANK.gameSettings
    if (gameType === 'again') this.initBattleProgress()
    if (gameType === 'boat') this.initSeaWaveProgress()
    // A level's time stands in for the round's clock.
    if (this.teamBar) this.timeNode.set(lookOfRound().clock)
  }

  initBattleProgress(this: Whole): void {
    this.battleProgress = this.addChild(new BattleProgress().set({ zOrder: 100 }))
  }

  initSeaWaveProgress(this: Whole): void {
    this.seawaveProgress = this.addChild(new SeaWaveProgress(StudentRankList).set({ zOrder: 100 }))
  }

  updateBattleProgressBar(): void {
    if (!this.battleProgress) return
    // Totals of 300 and 150 give a share of 0.5 + 75 / 300 = 0.75, which leaves 0.25 for team 2.
    const [first, second] = [totalOf(StudentRankList, 1), totalOf(StudentRankList, 2)]
    const share = shareOf(first, second)
    this.animateBattleProgress(share, 1 - share, first, second)
  }

  animateBattleProgress(share: number, _otherShare: number, first: number, second: number): void {
    this.battleProgress?.setRadio(share)
    this.battleProgress?.setScore(first, second)
  }

  updateSeaWaveProgressBar(): void {
    this.seawaveProgress?.updateDate()
  }

  /** A right answer flies from the key that gave it to the bar. */
  createLightStreamFromKeyboard(this: Whole): void {
    const { battleProgress, view } = this
    const key = view?.keyboardBtnOkNode ?? view?.btnConfirmNode
    if (!battleProgress || !key) return
    // The middle of the key goes through stage coordinates into the bar's own, in which
    // `createLightStream` takes its start.
    const { x, y } = battleProgress.fromStage(key.toStage({ x: key.width / 2, y: key.height / 2 }))
    // A sum with NaN is NaN, so one test covers both coordinates; the light then starts from the
    // middle of the bar.
    if (Number.isNaN(x + y)) this.forceTriggerLightStream()
    else battleProgress.createLightStream(x, y)
  }

  forceTriggerLightStream(): void {
    const { battleProgress } = this
    battleProgress?.createLightStream(battleProgress.width / 2, battleProgress.height / 2)
  }
}
