import type { Sound } from '#stage/sound'
import { SyncNoticeUI } from '../ui/noticeUI.ts'
import { spokenTitle } from '../widgets/spokenTitle.ts'
import type { SyncExamStage } from './SyncExamStage.ts'

interface Introduced {
  name: string
  alias: string
  templateAudio?: Sound
}

/** Names a view before its first question. */
export class SyncNotice extends spokenTitle(SyncNoticeUI) {
  constructor(readonly syncExamStage: SyncExamStage) {
    super()
  }

  /** Done when the view's voice has ended, or can't be heard. */
  async show({ name, alias, templateAudio }: Introduced): Promise<void> {
    this.showTitle(alias || name, Boolean(templateAudio))
    await this.say(templateAudio)
    if (templateAudio) this.hide()
  }
}
