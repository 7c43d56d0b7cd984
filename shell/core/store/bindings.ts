import { computed } from 'vue'
import { useHomework, useUser, useUserUses } from './index.ts'
import { homeworkLoads } from './loads.ts'

/** What the main screens hold of the store, for whoever holds such a screen. */
export function storeBindings() {
  const uses = useUserUses()
  const userUse = computed(() => uses.getUserUse)
  return {
    user: useUser(),
    userUse,
    getUserUse: userUse,
    setUserUse: uses.setUserUse,
    getcomicNameArr: computed(() => uses.getcomicNameArr),
    mathGrade: computed(() => uses.getmathGrade),
    loadNews: homeworkLoads.loadNews,
    homeworkSet: useHomework().set,
  }
}
