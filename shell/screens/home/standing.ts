import { computed } from 'vue'
import { getLevelColor, getLevelName, titleProgress } from '#common/titles'
import { fixedSpeedSchoolId, vorpexBsInfo } from '../../core/catalogue.ts'
import { useUser } from '../../core/store/index.ts'

/** Where the student belongs, and how far the points have led. */
export function useStanding() {
  const user = useUser()
  /** All of the student's classes were made for contests. */
  const onlyMatch = computed(() => {
    const schools = vorpexBsInfo.map(({ schoolId }) => schoolId)
    return schools.length > 0 && user.vxClass.every(({ vxSchoolId }) => schools.includes(vxSchoolId))
  })
  return {
    onlyMatch,
    /** The student's one class is of the school that doesn't let students choose their speed. */
    onlyMatch144: computed(
      () => user.vxClass.length === 1 && user.vxClass[0].vxSchoolId === fixedSpeedSchoolId,
    ),
    className: computed(() => user.vxClass.at(0)?.className ?? ''),
    classKeyWord: computed(() => (onlyMatch.value ? '机构' : '班级')),
    currentTitle: computed(() => getLevelName(user.vorpexCredit)),
    currentTitleColor: computed(() => getLevelColor(user.vorpexCredit)),
    progressPercentage: computed(() => titleProgress(user.vorpexCredit).progressPercentage),
    remainingScore: computed(() => titleProgress(user.vorpexCredit).remainingScore),
  }
}
