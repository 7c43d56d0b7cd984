import { log } from '#common/log'
import { Api } from '../../core/api/index.ts'
import { catchErrorMessage } from '../../core/lib/failures.ts'
import { screenLang } from '../../core/screenLang.ts'
import { type LangCode, useUser, useUserUses } from '../../core/store/index.ts'

/** The settings themselves stay Chinese, whatever the student's language. */
export const getLang = screenLang(() => 'CN')

let isSaving = false

/** Makes a language the student's, in the cloud and on this device. */
export async function saveLangType(langType: LangCode): Promise<void> {
  if (isSaving) return log.info('[Set setLangType] a write is under way')
  isSaving = true
  try {
    await Api.Common.setData({
      key: 'user-language-config',
      val: JSON.stringify({ langnvstudent: langType }),
    })
    useUserUses().setUserUse({ userId: useUser().userId, langType })
  } catch (error) {
    catchErrorMessage(error)
  } finally {
    isSaving = false
  }
}
