import { layout } from '#stage'

const line = { left: 0, right: 0, fontSize: 110, font: 'SimHei', bold: true, align: 'center' } as const

const intro = {
  type: 'View',
  props: { width: 1920, height: 1080 },
  child: [
    { type: 'Image', props: { var: 'partBG', x: 10, y: 10 } },
    { type: 'Label', props: { ...line, var: 'modeNameNode', top: 300, text: '看心算', color: '#000000' } },
    { type: 'Label', props: { ...line, var: 'countDownNode', top: 500, text: '3', color: '#000' } },
  ],
} as const

/** Names the mode that comes next, in the exam and on the synchronised stage. */
export const noticeUI = layout(intro)
export const SyncNoticeUI = layout(intro)
