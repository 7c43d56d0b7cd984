import { reactive, ref, shallowRef } from 'vue'

/** Which of a game's questions are listed: all, the right ones or the wrong ones. */
export type QuestionsType = 'qcount' | 'qright' | 'qwrong'

export interface QuestionsDetailRequest {
  showQuestionsDetail: boolean
  templateName: string
  answerJson: string
  /** Milliseconds. */
  usetime: number
  questionsType: QuestionsType
}

export const showGameResult = ref(false)
/** As the game has sent it: the panel lists its members in their order. */
export const gameResultData = shallowRef<Readonly<Record<string, unknown>> | undefined>({})

export const questionsDetail = reactive<QuestionsDetailRequest>({
  showQuestionsDetail: false,
  templateName: '',
  answerJson: '',
  usetime: 0,
  questionsType: 'qwrong',
})

export function showGameResultPanel(result?: object): void {
  if (result) gameResultData.value = JSON.parse(JSON.stringify(result))
  showGameResult.value = true
}

export function closeGameResultPanel(): void {
  showGameResult.value = false
  gameResultData.value = undefined
}

export function toDetailedQuestions(detail?: QuestionsDetailRequest): void {
  Object.assign(questionsDetail, detail)
}
