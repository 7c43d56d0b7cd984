import { reactive } from 'vue'
import { Api } from '../../../core/api/index.ts'
import { toast } from '../../../core/lib/dialogs.ts'
import { getLang } from '../lang.ts'
import { useSending } from '../useSending.ts'

export function usePassword() {
  const { isSending, send } = useSending()
  const password = reactive({
    /** The dialog is open. */
    modifyPwd: false,
    oldPwd: '',
    newPwd: '',
    newPwdRepeat: '',
    isSending,
    updatePwd,
  })

  function mistake(): string | undefined {
    if (!password.oldPwd) return '请先输入现在使用的密码'
    if (!password.newPwd) return '请先输入新密码'
    return password.newPwd === password.newPwdRepeat ? undefined : '两次输入的新密码不一样，请重新输入新密码'
  }

  async function updatePwd(): Promise<void> {
    const message = mistake()
    if (message) return void toast({ message: getLang(message), type: 'error' })
    await send(async () => {
      await Api.User.updatePwd({ oldPassword: password.oldPwd, newPassword: password.newPwd })
      toast({ message: getLang('修改成功'), type: 'success' })
      password.modifyPwd = false
    })
  }

  return password
}
