import { computed, reactive, ref, watch } from 'vue'
import type { LocationQuery } from 'vue-router'
import { clock } from '#common/clock'
import { textOf } from '#common/read'
import { useHomework } from '../../core/store/index.ts'

/** For a host that leads through a homework's questions one by one, where the game pages run a whole exam. */
export function useQuestionHost({ hwId, partIndex, resultId }: LocationQuery) {
  const homework = useHomework()
  const index = ref(0)
  /** When the exam and the present question began. */
  const times = reactive({ examStartTime: 0, questionStartTime: 0 })
  /** Classes of the page. */
  const look = reactive({ 'show-result': false, paused: false })

  function go(next: number): void {
    if (next >= 0 && next < homework.questions.length) index.value = next
  }

  watch(index, () => {
    times.questionStartTime = clock.now()
  })

  return {
    hwId: textOf(hwId),
    partIndex: textOf(partIndex),
    resultId: textOf(resultId),
    index,
    times,
    look,
    go,
    questions: computed(() => homework.answeredQuestions),
    replies: computed(() => homework.replies),
    reply: computed(() => homework.replies[index.value]),
    setQuestions: homework.setQuestions,
    setReplies: homework.setReplies,
    prev: () => go(index.value - 1),
    next: () => go(index.value + 1),
    examStart(): void {
      if (!times.examStartTime) times.examStartTime = times.questionStartTime = clock.now()
    },
  }
}
