import { $_RANK } from '../../state/round.ts'
import type { Exam } from '../Exam.ts'
import { type Title, templateInfos, titleText } from './titles.ts'

/** The line at the top that names the question. */
export class TitleLine {
  chapterName = ''
  /** One for each question. */
  templateInfos: Title[] = []
  /** The last setting that names one counts for the whole round. */
  beadColor = ''

  /** After every change of the list. */
  templateInfoInit(this: Exam): void {
    this.templateInfos = templateInfos(this.templateSettings)
    this.beadColor = this.templateSettings.findLast(({ beadColor }) => beadColor)?.beadColor ?? this.beadColor
    if ($_RANK.mode === 'test') this.setTemplateIndex()
  }

  updateTemplateInfo(this: Exam, index = this.current): void {
    this.course.showTitle(this, index)
  }

  showListTitle(this: Exam, index: number): void {
    const title = this.templateInfos[index]
    this.showTitle(
      this.isTeacherView && !title?.[0] ? this.teacherTitle() : titleText(title, this.chapterName),
    )
  }

  showTitle(this: Exam, text: string): void {
    this.modeNameNode.text = text
    this.placeCountdown()
  }
}
