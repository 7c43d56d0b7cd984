/*
 * Holds the fields of the complaint dialog and submits them. A submission first looks for an empty
 * field and reports the first one without sending anything. Otherwise the fields are read once and
 * handed to `send`, which drops a second press and reports a failure.
 */
import { reactive } from 'vue'
import { Api } from '../../core/api/index.ts'
import { toast } from '../../core/lib/dialogs.ts'
import { catchErrorMessage } from '../../core/lib/failures.ts'
import { phoneNumber } from '../../widgets/typed.ts'
import { getLang } from './lang.ts'
import { useSending } from './useSending.ts'

/** A complaint or a suggestion; its dialog stays until the service has accepted it. */
export function useFeedback() {
  const { isSending, send } = useSending()
  const feedback = reactive({
    /** The dialog is open. */
    opinion: false,
    opinionTitle: '',
    opinionContent: '',
    contactName: '',
    contactTel: '',
    isSending,
    submitOpinion,
  })

  function missing(): string | undefined {
    if (!feedback.opinionTitle) return '请填写标题'
    if (!feedback.opinionContent) return '请填写内容'
    if (!feedback.contactTel) return '请填写联系人电话'
    return feedback.contactName ? undefined : '请填写联系人'
  }

  async function submitOpinion(): Promise<void> {
    const message = missing()
    if (message) return catchErrorMessage(getLang(message))
    const { opinionContent: content, opinionTitle: title, contactName: realname } = feedback
    const mobile = phoneNumber(feedback.contactTel)
    await send(async () => {
      await Api.Common.addComplaint({ content, title, mobile, realname })
      toast({ message: getLang('提交成功'), type: 'success' })
      // Reached only when the service call hasn't thrown; after a failure the dialog stays open
      // with what was typed.
      feedback.opinion = false
    })
  }

  return feedback
}
