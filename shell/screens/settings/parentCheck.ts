/*
 * Puts a question between a tap and the action that it unlocks, on iOS only; elsewhere
 * `withParent` runs the action at once. The purpose is kept as a flag while `clickKey` collects
 * the answer, until `ok` has it judged. A right answer runs the action and clears the question, a
 * wrong one draws another.
 */
import { reactive } from 'vue'
import { randomInt } from '#common/numbers'
import { app } from '../../core/app.ts'
import { toast } from '../../core/lib/dialogs.ts'
import { drawChallenge } from './challenge.ts'
import { getLang } from './lang.ts'

/**
 * As long as the longest answer that is drawn; further digits are ignored.
 */
const longest = 4

type Purpose = 'isTel' | 'isUploadImg' | 'isContactUs'

/** On iOS, keeps what only parents should do from small children. A check without a purpose is for `upgrade`. */
export function useParentCheck(unlock: Record<Purpose | 'upgrade', () => void>) {
  const purposes = ['isUploadImg', 'isContactUs', 'isTel'] as const
  const check = reactive({
    /** Empty while nothing is asked. */
    chineseNum: '',
    ansNum: '',
    quesInput: '',
    isTel: false,
    isUploadImg: false,
    isContactUs: false,
    withParent,
    quesCreated,
    clickKey,
    verifyQuestionHide,
  })

  function withParent(purpose?: Purpose): void {
    // At most one flag is set. None at all stands for `upgrade`, to which `judge` falls back.
    for (const each of purposes) check[each] = app.platform === 'ios' && each === purpose
    if (app.platform === 'ios') quesCreated()
    else unlock[purpose ?? 'upgrade']()
  }

  function quesCreated(): void {
    Object.assign(check, drawChallenge(randomInt), { quesInput: '' })
  }

  function clickKey(key: string): void {
    if (key === 'del') check.quesInput = check.quesInput.slice(0, -1)
    else if (key === 'ok') judge()
    else if (check.quesInput.length < longest) check.quesInput += key
  }

  function judge(): void {
    if (!check.quesInput) toast({ message: getLang('请输入答案'), type: 'warning' })
    else if (check.quesInput === check.ansNum) {
      const message = getLang('成功解锁，再次点击“本地图片”按钮即可上传')
      if (check.isUploadImg) toast({ message, type: 'success', duration: 3000 })
      // Must come before the hiding, which clears the flags that are read here.
      unlock[purposes.find(each => check[each]) ?? 'upgrade']()
      verifyQuestionHide()
    } else {
      toast({ message: getLang('答错了'), type: 'error', duration: 3000 })
      quesCreated()
    }
  }

  function verifyQuestionHide(): void {
    for (const each of purposes) check[each] = false
    check.chineseNum = check.ansNum = check.quesInput = ''
  }

  return check
}
