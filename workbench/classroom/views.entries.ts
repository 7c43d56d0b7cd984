import type { ExamQuestion, TemplateSetting } from '../../game/vorpexExam/model/contract.ts'
import { group } from '../entry.ts'
import { classroomExam } from '../hosts/classroom.ts'

const view = (title: string, id: string, questions: ExamQuestion[], setting: Partial<TemplateSetting> = {}) =>
  classroomExam(title, [{ questions, templates: { group: id, id, speed: -1, showAgainTime: 1, ...setting } }])

const sums = [
  { t: 'plus,minus', q: '23,45,-12,8', a: '64' },
  { t: 'plus', q: '7,8,9', a: '24' },
]
const products = [{ t: 'multiply', q: '47,6', a: '282' }]

export default group('Classroom: question views', {
  watch: view('A sum that stands still', 'watch', sums),
  watchScrolling: view('A sum that scrolls', 'watch', sums, { speed: 0, time: 8000 }),
  verticalMultiply: view('A written multiplication', 'verticalMultiply', products),
})
