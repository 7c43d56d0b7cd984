const fromTheHighest = 'Enter from the high position'

/** Cloud settings that an account starts with. */
export const preferences: Record<string, string> = {
  'user-level-id': '1',
  'user-formula-id': '16',
  'user-listen-config': JSON.stringify({
    readPlus: 'F',
    read10: 'F',
    notUnit: 'F',
    inputOrder: {
      plusMinusName: fromTheHighest,
      multiplyName: fromTheHighest,
      divideName: fromTheHighest,
    },
  }),
}

/** The standards to choose from; the ids are texts, as the stored choices are. */
export const standards: Record<string, { id: string; name: string }[]> = {
  level: [
    { id: '1', name: '珠心算等级标准' },
    { id: '2', name: '珠算等级标准' },
    { id: '3', name: '校内课程标准' },
  ],
  formula: [
    { id: '16', name: '先加后减，由易到难' },
    { id: '17', name: '加减同步' },
  ],
}

/** Question, options and the right option's position; a grown-up answers one. */
export const grownUpQuestions = [
  '一年有几个季节？||三个,四个,五个||1',
  '水在标准大气压下多少度沸腾？||50℃,80℃,100℃||2',
  '中国的首都是哪座城市？||北京,上海,广州||0',
  '一打鸡蛋有多少个？||10个,12个,20个||1',
]
