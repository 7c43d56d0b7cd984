/** What the elf says, one after the other, while a game loads. */
export const loadingTexts = ['妈妈说，心急吃不了热豆腐', '敌军还有30秒抵达战场', '新世界的大门即将打开']
