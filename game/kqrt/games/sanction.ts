import { type Label, type Sprite, stage, type Timeline } from '#stage'

/** A setting's `errorSanctionTime` in milliseconds; what is no number counts as none. */
export const sanctionOf = (seconds: number | undefined): number => Number(seconds) * 1000 || 0

export const delayTip = (remaining: number): string =>
  `延时中，${(remaining / 1000).toFixed(1)} 秒后，继续游戏...`

/** Tells on a view's banner for how many milliseconds taps are still refused. */
export function showDelayBanner(
  view: Sprite & { tipBox: Sprite; tip: Label; ani1: Timeline },
  remaining: number,
): void {
  if (remaining <= 0) return
  view.addChild(view.tipBox).set({ width: stage.width, x: stage.width / 2, visible: true })
  view.tip.text = delayTip(remaining)
  view.ani1.play()
}

export function hideDelayBanner({ tipBox, ani1 }: { tipBox: Sprite; ani1: Timeline }): void {
  ani1.stop()
  tipBox.visible = false
}
