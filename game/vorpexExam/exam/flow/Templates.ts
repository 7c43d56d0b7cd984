import { type Sprite, stage } from '#stage'
import type { ExamHost, QuestionView, QuestionViewClass } from '../../model/contract.ts'
import { canSpeakBeads } from '../../model/speech.ts'
import { questionViews } from '../../views/index.ts'

/** A kind of question with its view. */
export interface TemplateEntry {
  readonly id: string
  readonly ui: QuestionView
}

type Whole = Templates & ExamHost & { readonly viewNode: Sprite }

/** The view is built when it is first asked for: a round needs few of them. */
function entryOf(exam: Whole, id: string, View: QuestionViewClass): TemplateEntry {
  let view: QuestionView | undefined
  return {
    id,
    get ui() {
      if (!view) {
        view = exam.viewNode.addChild(new View(exam))
        view.width = stage.width
        view.hide()
      }
      return view
    },
  }
}

/** The views of the exam. */
export class Templates {
  templates: TemplateEntry[] = []
  /** That of the question on screen; nothing when the page can't show it. */
  template: TemplateEntry | undefined

  get view(): QuestionView | undefined {
    return this.template?.ui
  }

  registerTemplates(this: Whole): void {
    this.templates = Object.entries(questionViews).map(([id, View]) => entryOf(this, id, View))
    // Now, so that no question waits for its view.
    for (const { group } of this.templateSettings) void this.findTemplate(group)?.ui
  }

  findTemplate(id: string | undefined): TemplateEntry | undefined {
    return this.templates.find(entry => entry.id === id)
  }

  /** Whether this page can show a question. One that it can't is passed over, and counts as no answer. */
  isPlayable(this: Whole, index: number): boolean {
    const group = this.templateSettings[index]?.group
    if (group === 'listenBeadToDigit') return canSpeakBeads(this.questions[index])
    return group !== 'match' && this.findTemplate(group) !== undefined
  }
}
