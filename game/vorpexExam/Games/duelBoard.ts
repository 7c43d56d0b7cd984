import { log } from '#common/log'
import { type Class, mixin } from '#shared/classes'
import {
  ease,
  Image,
  type Point,
  type PointerInfo,
  type Sprite,
  stage,
  timers,
  tweens,
  type View,
} from '#stage'
import { Sound } from '#stage/sound'
import { Exam } from '../exam/Exam.ts'
import { Game } from '../Game.ts'
import { getLang } from '../lang.ts'
import { boxOf, freePlace } from '../model/freePlaces.ts'
import { soundAddress } from '../Resource.ts'
import { $_RANK } from '../state/round.ts'
import { method } from '../Util/method.ts'
import { page } from '../Util/page.ts'
import { GameAction } from './GameAction.ts'

/** What the layouts of both boards have. */
interface BoardNodes extends View {
  gameBox: Sprite
  modeCheckBox: Sprite
  rankCheckBox: Sprite
  queCheckBox: Sprite
  rankModel: Image
  queModel: Image
}

const checkSkins = { on: 'img/img_check_1.png', off: 'img/img_check_0.png' }

/** Switches a check mark, and tells whether it is on now. */
function flip(mark: Image): boolean {
  const isOn = mark.skin === checkSkins.off
  mark.skin = isOn ? checkSkins.on : checkSkins.off
  return isOn
}

/** Points at whoever is chosen. */
export const selectionArrow = (y: number): Image =>
  new Image().set({ skin: 'img/row.png', scaleX: 0.3, scaleY: 0.3, anchorX: 0.5, anchorY: 0.5, y })

/** Gives a board's layout what both games share: camera, music, the teacher's toggles, the way to the questions. */
export const duelBoard = mixin((Layout: Class<BoardNodes>) => {
  return class extends Layout {
    readonly getLang = getLang
    readonly exam = page.exam instanceof Exam ? page.exam : undefined
    readonly isTeacherView = $_RANK.viewPoint === 'teacher'
    bgmSound: Sound | undefined
    /** A start of the music may wait long for the page's sound; it counts only while this holds. */
    isMusicWanted = false
    isDragging = false
    /** The pointer that drags the scene; any other is free for something else. */
    private dragger: number | undefined
    /** Where the pointer and the scene were when the drag began. */
    startX = 0
    startY = 0
    viewStartX = 0
    viewStartY = 0

    getGameAction(): GameAction | undefined {
      const panel = this.exam?.gameAction
      return panel instanceof GameAction ? panel : undefined
    }

    // The camera

    /** How much of the scene there is to see, in its own pixels. */
    sceneWidth(): number {
      return this.gameBox.width
    }

    clampViewPosition(x: number, y: number): Point {
      const { gameBox } = this
      if (!gameBox.parent) return { x, y }
      return {
        x: Math.max(stage.width - this.sceneWidth() * gameBox.scaleX, Math.min(0, x)),
        y: Math.max(stage.height - gameBox.height * gameBox.scaleY, Math.min(0, y)),
      }
    }

    /** Where the scene lies with one of its points as near the stage's middle as can be. */
    centredOn(x: number, y: number): Point {
      const { scaleX, scaleY } = this.gameBox
      return this.clampViewPosition(stage.width / 2 - x * scaleX, stage.height / 2 - y * scaleY)
    }

    focusOnPositionTween(x: number, y: number, duration = 500): void {
      tweens.stopAll(this.gameBox)
      tweens.to(this.gameBox, { ...this.centredOn(x, y) }, duration, { ease: ease.quadOut })
    }

    /** Stands the scene on the stage's lower left corner. */
    placeScene(scale: number): void {
      const y = stage.height - this.gameBox.height * scale
      // Its nodes change places in every frame; as a group of its own it spares the panel being laid out anew with them.
      this.gameBox.display.isRenderGroup = true
      this.gameBox.set({ scaleX: scale, scaleY: scale, x: 0, y, mouseEnabled: true })
    }

    onMouseDown(press: PointerInfo): void {
      press.stop()
      if (this.isDragging) return
      tweens.stopAll(this.gameBox)
      this.dragger = press.pointerId
      this.isDragging = true
      this.startX = press.stageX
      this.startY = press.stageY
      this.viewStartX = this.gameBox.x
      this.viewStartY = this.gameBox.y
      stage.on('mousemove', this, this.onMouseMove)
      stage.on('mouseup', this, this.onMouseUp)
      stage.on('mouseout', this, this.onMouseUp)
    }

    onMouseMove({ pointerId, stageX, stageY }: PointerInfo): void {
      if (pointerId !== this.dragger) return
      const [x, y] = [this.viewStartX + stageX - this.startX, this.viewStartY + stageY - this.startY]
      if (this.gameBox.parent) this.gameBox.set(this.clampViewPosition(x, y))
      else this.onMouseUp()
    }

    /** Without a release the drag ends all the same. */
    onMouseUp(release?: PointerInfo): void {
      if (release && release.pointerId !== this.dragger) return
      this.isDragging = false
      stage.off('mousemove', this, this.onMouseMove)
      stage.off('mouseup', this, this.onMouseUp)
      stage.off('mouseout', this, this.onMouseUp)
    }

    // The music

    /** A round that begins without music stays without. */
    initBackgroundMusic(): void {
      if (!method.checkAllowToPlay('backgroundSound')) return
      this.bgmSound = new Sound({ src: [soundAddress('bgm')], loop: true, volume: 0.5 })
      this.bgmSound.on('loaderror', reason =>
        log.warn(`[${this.name.split('_')[0]}] 背景音乐加载失败:`, reason),
      )
      stage.on('hidden', this, this.pauseMusic).on('shown', this, this.resumeMusic)
      this.checkAndUpdateBackgroundMusic()
    }

    checkAndUpdateBackgroundMusic(): void {
      this.isMusicWanted = method.checkAllowToPlay('backgroundSound')
      if (!this.isMusicWanted) this.stopBackgroundMusic()
      else Game.audioResume(() => this.resumeMusic())
    }

    private resumeMusic(): void {
      if (this.isMusicWanted && !document.hidden && this.bgmSound?.playing() === false) this.bgmSound.play()
    }

    private pauseMusic(): void {
      this.bgmSound?.pause()
    }

    stopBackgroundMusic(): void {
      this.isMusicWanted = false
      this.bgmSound?.stop()
    }

    cleanupAllAudio(): void {
      stage.off('hidden', this, this.pauseMusic).off('shown', this, this.resumeMusic)
      this.bgmSound?.off().unload()
      this.bgmSound = undefined
    }

    // The teacher's toggles

    initToggles(): void {
      if (!this.isTeacherView) return
      this.rankCheckBox.on('click', this, this.rankModeBoxClick)
      this.queCheckBox.on('click', this, this.queModeBoxClick)
    }

    rankModeBoxClick(): void {
      this.showRanking(flip(this.rankModel))
    }

    queModeBoxClick(): void {
      const isOn = flip(this.queModel)
      this.getGameAction()?.set({ visible: isOn })
    }

    showRanking(visible: boolean): void {
      this.exam?.rank?.set({ visible })
      this.exam?.studentInfoLabel?.set({ visible })
    }

    // The start of play

    /** Runs `go` as soon as the exam has its panel. */
    withPanel(go: (panel: GameAction) => void): void {
      const panel = this.getGameAction()
      if (panel) go(panel)
      else timers.once(10, this, this.withPanel, [go])
    }

    /** Whether the viewer is still to see questions. */
    hasQuestions(): boolean {
      return true
    }

    /** Announces the first question, and then lets the exam show it. */
    async handOver(panel: GameAction): Promise<void> {
      const { exam } = panel
      if (this.isTeacherView) {
        const { modeCheckBox } = this
        const corner = { ...boxOf(modeCheckBox), x: stage.width - modeCheckBox.width, y: 25 }
        const place = freePlace(corner, [boxOf(panel.qLabelBox)], stage)
        modeCheckBox.set({ ...place, visible: true, zOrder: 1 })
        this.showRanking(true)
      }
      // A board that finds its game running gets here while the exam is still being set up.
      await Promise.resolve()
      if (this.destroyed || exam.isAnswerDisabled) return
      const due = exam.due()
      if (due.task === 'question' && due.index > 0 && due.begins > exam.roundTime()) {
        // The rest before a level announces it.
        exam.current = due.index - 1
      } else await this.announce(exam)
      if (this.destroyed) return
      // The notice's end has set the countdown of a question going.
      if (due.task !== 'question' || !this.hasQuestions()) exam.onendTimer()
      if (!this.hasQuestions()) return
      panel.visible = this.queModel.skin === checkSkins.on
      panel.canStart = true
      exam.follow()
    }

    private async announce(exam: Exam): Promise<void> {
      if (exam.current < 0 && exam.templateSettings.length > 0) exam.current = 0
      const kind = exam.getTemplateNameForNotice()
      if (!kind) return
      await exam.notice.show(kind, exam.skipCountDown)
      if (this.destroyed) return
      exam.skipCountDown = false
      exam.notice.hide()
    }

    override destroy(): void {
      this.onMouseUp()
      this.cleanupAllAudio()
      super.destroy()
    }
  }
})
