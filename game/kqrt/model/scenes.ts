/** A story in pictures that goes before a part. Sounds are named by their keys. */
export interface Scene {
  /** Shown and heard in place of the mode's title and its voice. */
  text?: string
  partAudio?: string
  /** Each picture shows while the sound at its place plays. */
  skin: readonly string[]
  audio: readonly string[]
}

export const noScene: Scene = { skin: [], audio: [] }

function scene(text: string, first: number, last: number, partAudio?: string): Scene {
  const numbers = Array.from({ length: last - first + 1 }, (_, k) => first + k)
  return {
    text,
    partAudio,
    skin: numbers.map(n => `ui/scene-${n}.png`),
    audio: numbers.map(n => `scene${n}`),
  }
}

/** The story of a group's part, and the seconds of rest that go with it. */
export function sceneOf(
  groupName: string,
  isFirstPart: boolean,
  hasReplies: boolean,
): { scene: Scene; restTime: number } {
  if (groupName.includes('荣耀')) {
    const story = isFirstPart ? scene('守卫城堡', 1, 6, 'partAudio1') : scene('全军出击', 7, 8, 'partAudio2')
    return { scene: story, restTime: 3 }
  }
  if (groupName.includes('巅峰')) {
    if (isFirstPart) return { scene: scene('寻找水源', 9, 10, 'partAudio3'), restTime: 3 }
    return { scene: scene('重建家园', 11, 12), restTime: 30 }
  }
  if (isFirstPart && groupName.includes('团队') && !hasReplies)
    return { scene: scene('守护森林', 16, 18), restTime: 30 }
  return {
    scene: isFirstPart && groupName.includes('挑战') ? scene('清理垃圾', 13, 15) : noScene,
    restTime: 30,
  }
}
