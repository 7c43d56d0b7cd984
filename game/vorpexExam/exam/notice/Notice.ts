import { naming } from '#common/levels'
import { withParts } from '#shared/classes'
import { ease, Image, type Label, stage, timers, tweens } from '#stage'
import type { Sound } from '#stage/sound'
import { FONT_TYPE, getLang } from '../../lang.ts'
import { kindOf } from '../../model/kinds.ts'
import { $_RANK, $_TEST, examMode } from '../../state/round.ts'
import { $_color } from '../../state/theme.ts'
import { noticeUI } from '../../ui/notice.ts'
import { quicklyAdaptfontSize } from '../../widgets/translation.ts'
import type { Exam } from '../Exam.ts'
import { dropPrompt, fieldOf, playPrompt, RecordedPrompts, spokenPrompt } from './prompts.ts'

const signPitch = 190
/** As traffic lights: the last one says that it's about to begin. */
const discColors = ['#3fae5a', '#ffb52e', '#e2504d']
const restPeriod = 100
/** The levels of this practice are called by their kinds of questions. */
const rankWithoutNames = 144

/** Announces a run of questions by name, pictures and voice, after a countdown or the rest before a level. */
export class Notice extends withParts(noticeUI, [RecordedPrompts]) {
  readonly mode = examMode()
  /** The prompt of the running notice. */
  sound: Sound | undefined
  /** The name of the level that is entered. */
  templateName = ''
  /** The robot's whole run. */
  barWidth = 0
  /** Length and end of the running rest, in milliseconds, and who waits for it. */
  grassDuration = 0
  grassEndTimes = 0
  grassResolve: (() => void) | undefined
  readonly getLang = getLang
  readonly quicklyAdaptfontSize = quicklyAdaptfontSize

  constructor(readonly exam: Exam) {
    super()
    this.width = stage.width
    this.signBox.x = this.countBox.x = stage.width / 2
    this.modeNameNode.color = this.intermissionText.color = $_color.textColor
    this.countDownNode.color = $_color.textColor
    this.norvelbg.bgColor = $_color.bgColor
    this.hide()
    this.initIntermissionGrass()
  }

  /**
   * Done when the questions may begin; at once, and unseen, if `isSkipped`. Never, if it is hidden or replaced before.
   * `wait`: the milliseconds that are left of a rest and the level's name after it.
   */
  show(
    kind: string,
    isSkipped = false,
    isIntermission = false,
    seconds = 0,
    levelName = '',
    wait = Number.POSITIVE_INFINITY,
  ): Promise<void> {
    this.stopCounting()
    this.hush()
    this.templateName = levelName
    return new Promise(done => {
      if (isSkipped) return this.finishNotice(done)
      this.announce(kind, $_TEST.rankId === rankWithoutNames ? '' : levelName)
      this.visible = true
      this.intermissionBox.visible = isIntermission
      this.countDownNode.visible = this.countBox.visible = !isIntermission
      if (isIntermission) return this.startIntermissionGrass(seconds > 0 ? seconds : 3, done, wait - naming)
      this.playNoticeSound()
      this.count(3, done)
    })
  }

  hide(): void {
    this.visible = this.intermissionBox.visible = this.countDownNode.visible = false
    this.stopCounting()
  }

  /** Over the board of a duel game, which stays in sight and in reach. */
  standOverBoard(): void {
    this.zOrder = 3
    this.mouseThrough = true
    this.overlayNode.visible = false
    for (const label of [this.modeNameNode, this.countDownNode])
      label.set({ color: '#ffffff', stroke: 4, strokeColor: '#000000' })
  }

  initIntermissionGrass(): void {
    const { width, height, intermissionLandBox: land } = this
    this.barWidth = this.robotAniBox.width
    this.intermissionBox.set({ x: 0, y: 0, width, height })
    const bg = this.intermissionBox.child<Label>('bg')
    if (bg) bg.bgColor = $_color.bgColor
    const scale = land.width > 0.75 * width ? 0.75 : 1
    const [x, y] = [(width - scale * land.width) / 2, (height - scale * land.height) / 2]
    land.set({ x, y, scaleX: scale, scaleY: scale })
  }

  startIntermissionGrass(seconds: number, done: () => void, left = Number.POSITIVE_INFINITY): void {
    this.grassResolve = done
    this.grassDuration = 1000 * Math.max(1, seconds)
    this.grassEndTimes = timers.now() + Math.min(this.grassDuration, left)
    this.barSprite.interval = restPeriod
    this.barSprite.play()
    timers.loop(restPeriod, this, this.intermissionTime)
    this.intermissionTime()
  }

  intermissionTime(): void {
    const left = Math.max(0, this.grassEndTimes - timers.now())
    const seconds = Math.round(left / 1000)
    this.intermissionText.text = `${this.templateName}还有 ${seconds} 秒即将开始，准备好了吗！`
    this.barSprite.x = this.barWidth * (1 - left / this.grassDuration)
    const done = this.grassResolve
    if (seconds > 0 || !done) return
    this.stopCounting()
    if ($_RANK.gameSettings.mode === 'level') {
      // The level's name stays alone for a moment.
      this.intermissionBox.visible = false
      this.playNoticeSound()
      this.count(2, done)
    } else this.finishNotice(done)
  }

  playNoticeSound(): void {
    const { sound } = this
    if (!sound) return
    sound.once('end', () => this.exam.speakAfterNotice())
    playPrompt(sound, () => this.sound === sound)
  }

  /** The exam's running parts start with the end of a notice. */
  finishNotice(done: () => void): void {
    this.hush()
    this.stopCounting()
    this.exam.noticeFinished()
    done()
  }

  getLangAndAdapt(node: Label): void {
    node.text = getLang(node.text)
    quicklyAdaptfontSize(node)
  }

  override destroy(): void {
    this.hush()
    super.destroy()
  }

  /** The recorded voice speaks Chinese, and knows no level's name. */
  private announce(kind: string, levelName: string): void {
    const { notice } = kindOf(kind) ?? {}
    const name = levelName || notice?.name || ''
    const isRecorded = FONT_TYPE === 'CN' && name === notice?.name
    this.sound = isRecorded ? notice.prompt && this[fieldOf(notice.prompt)] : spokenPrompt(name)
    this.modeNameNode.text = getLang(name)
    // A long name ends before the ranking; its letters are bold, and wider than the fitting reckons.
    const free = this.width - 2 * (this.exam.rank?.displayWidth ?? 0)
    quicklyAdaptfontSize(this.modeNameNode, { isAcceptCN: true, autoWarp: false, max_width: 0.85 * free })
    this.showSigns(notice?.signs ?? [])
  }

  private count(left: number, done: () => void): void {
    if (left === 0) {
      this.finishNotice(done)
      return
    }
    const { countBox, countDownNode } = this
    countDownNode.text = String(left)
    countBox.draw.clear().circle(0, 0, 95, discColors[left - 1])
    countBox.set({ scaleX: 0.5, scaleY: 0.5 })
    tweens.to(countBox, { scaleX: 1, scaleY: 1 }, 300, { ease: ease.backOut })
    timers.once(1000, this, this.count, [left - 1, done])
  }

  private stopCounting(): void {
    timers.clear(this, this.count)
    timers.clear(this, this.intermissionTime)
    this.barSprite.stop()
    this.grassResolve = undefined
  }

  private showSigns(signs: readonly string[]): void {
    const { signBox } = this
    signBox.destroyChildren()
    for (const [i, sign] of signs.entries()) {
      const x = (i - (signs.length - 1) / 2) * signPitch
      const image = new Image().set({
        skin: `img/notice/${sign}.png`,
        anchorX: 0.5,
        anchorY: 0.5,
        x,
      })
      signBox.addChild(image.set({ scaleX: 0, scaleY: 0 }))
      tweens.to<Image>(image, { scaleX: 1, scaleY: 1 }, 400, { ease: ease.backOut, delay: 150 * i })
    }
  }

  private hush(): void {
    if (this.sound) dropPrompt(this.sound)
    this.sound = undefined
  }
}
