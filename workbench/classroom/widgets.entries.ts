/*
 * Lists the workbench entries for the classroom's dialogs, clocks, answer panels and rankings.
 * Everything goes through scene, which imports widgetsStage.ts when the entry plays and passes the
 * module to the callback. An overlay first opens a room and shows its dialog only if openRoom
 * returns something truthy. The ranking entries open a round and then let it be answered or
 * closed.
 */
import { timed, untimed } from '../../service/rooms/kinds.ts'
import { after, group, type Query } from '../entry.ts'
import { classroomScene } from '../hosts/classroom.ts'

/**
 * A type-only import: it gives the callbacks their types without loading the module at run time.
 */
type Widgets = typeof import('./widgetsStage.ts')

/**
 * settle goes to after, and query may be left out, in which case the host receives undefined for
 * it.
 */
const scene = (title: string, settle: number, play: (widgets: Widgets) => unknown, query?: Query) =>
  after(
    settle,
    classroomScene(title, async () => play(await import('./widgetsStage.ts')), { query }),
  )

/** Over a waiting room. */
const overlay = (title: string, open: (Lib: Widgets['Lib']) => unknown) =>
  scene(title, 800, ({ openRoom, Lib }) => openRoom(4) && open(Lib))

/**
 * Shared by several rounds; the live ranking spreads it into a new object to add lives, so the
 * others don't get them.
 */
const threeMinutes = timed(3).game
const teacher = { role: 'teacher' }

export default group('Classroom: dialogs and widgets', {
  toast: overlay('A toast', Lib => Lib.success('PK已创建，等待学生就绪...', 0)),
  toastError: overlay('A toast of two lines', Lib =>
    Lib.error('网络出错了，请稍后重试或联系管理员。题目获取异常，请退出重试', 0),
  ),
  risingTip: overlay('A rising tip', Lib => setInterval(() => Lib.aniTip('+10'), 500)),
  loadingBox: overlay('The loading box', Lib =>
    Lib.showLoadingBox({ text: '链接断开，正在尝试第1次重连...' }),
  ),
  confirm: overlay('A question', Lib => Lib.confirm({ confirmCallback: () => Lib.info('确定') })),
  confirmLong: overlay('A long question', Lib =>
    Lib.confirm({ message: '现在离开，本轮的答案不会保存，也不能再次进入。确定要离开吗？'.repeat(5) }),
  ),
  input: overlay('A line to type', Lib =>
    Lib.inputConfirm({
      // With text in the line the dialog is destroyed; with an empty line it stays open and shows
      // a hint.
      confirmCallback: dialog => (dialog.contentInput.text ? dialog.destroy() : dialog.setTips('请输入标题')),
    }),
  ),
  hud: scene('Clocks and lives', 1800, ({ showHud }) => showHud()),
  answerDigits: scene('The answer in digits', 500, ({ showAnswer }) => showAnswer('digit', '1234567890123')),
  answerBeads: scene('The answer in beads', 500, ({ showAnswer }) => showAnswer('bead', '-25')),
  ranking: scene('The live ranking', 2500, ({ openRound, letAnswer }) =>
    letAnswer(openRound({ ...threeMinutes, lifeCount: 5 }, { classmates: 29 }), 800),
  ),
  noLife: scene('No life is left', 1000, ({ openRound }) => openRound(untimed(3).game).hearts?.vBlood(-3)),
  done: scene('Everything is answered', 1000, ({ openRound }) => {
    const exam = openRound(untimed().game)
    // Put off to a later task, so openRound and the callback have returned before the exam is told
    // that it is done.
    setTimeout(() => exam.showDone())
  }),
  lastSeconds: scene('The last seconds', 1500, ({ openRound }) =>
    openRound(untimed().game).webSocketHandle('handleRankCountDown'),
  ),
  end: scene('The ranking at the end', 2000, ({ openRound, closeRound }) =>
    closeRound(openRound(threeMinutes, { classmates: 29 }), 20),
  ),
  endTeacher: scene(
    'The ranking of 200, for the teacher',
    2500,
    ({ openRound, closeRound }) => closeRound(openRound(threeMinutes, { classmates: 200 }), 20),
    teacher,
  ),
  spares: scene('Answer strip, time bar and spare rows', 1500, ({ openRound, showSpares }) =>
    showSpares(openRound(threeMinutes, { classmates: 2 })),
  ),
})
