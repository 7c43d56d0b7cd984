import { reactive, shallowRef } from 'vue'
import { Api } from '../../../core/api/index.ts'
import { app } from '../../../core/app.ts'
import { toast } from '../../../core/lib/dialogs.ts'
import { catchErrorMessage } from '../../../core/lib/failures.ts'
import { useUser } from '../../../core/store/index.ts'
import { presetAvatars } from '../../../widgets/avatars.ts'
import { getLang } from '../lang.ts'

/** The choice of a portrait: one of the ready-made ones, or a picture of the device. */
export function useAvatar() {
  const user = useUser()
  const avatar = reactive({
    showAvatarChangeBtn: app.platform !== 'ios',
    isPopupShow: false,
    /** The preview: an address that the service knows, or the data of the student's own picture. */
    imgurl: presetAvatars[0],
    filesurl: shallowRef<File>(),
    /** The device's pictures can be chosen from. */
    allowIosUploadImg: false,
    onPopupShow,
    onclickImg,
    onchangeImg,
    onfilesImg,
    armChooser,
  })

  function onPopupShow(): void {
    avatar.isPopupShow = !avatar.isPopupShow
    if (avatar.isPopupShow) onclickImg(user.avatarUrl || presetAvatars[0])
  }

  function onclickImg(address: string): void {
    Object.assign(avatar, { imgurl: address, filesurl: undefined })
  }

  function armChooser(): void {
    avatar.allowIosUploadImg = true
  }

  function onchangeImg({ target }: Event): void {
    if (!(target instanceof HTMLInputElement)) return
    const file = target.files?.[0]
    // The same picture may be chosen again.
    target.value = ''
    if (!file) return
    const reader = new FileReader()
    reader.onload = () => Object.assign(avatar, { imgurl: reader.result, filesurl: file })
    reader.onerror = () => catchErrorMessage(reader.error)
    reader.readAsDataURL(file)
  }

  async function onfilesImg(): Promise<void> {
    const { imgurl, filesurl } = avatar
    Object.assign(avatar, { isPopupShow: false, filesurl: undefined })
    const notice = toast({
      message: getLang('头像上传中，请稍候'),
      type: 'info',
      duration: 0,
      showClose: true,
    })
    try {
      const avatarUrl = filesurl ? await upload(filesurl) : imgurl
      await Api.User.updateInfo({ avatarUrl })
      user.set({ avatarUrl })
    } catch (error) {
      catchErrorMessage(error)
    } finally {
      notice.close()
    }
  }

  return avatar
}

async function upload(file: File): Promise<string> {
  const form = new FormData()
  form.append('avatar', file)
  form.append('token', useUser().token)
  form.append('min', '250x250')
  const reply = await Api.Common.uploadAvatar(form)
  if (reply.err !== 0) throw reply
  return reply.min
}
