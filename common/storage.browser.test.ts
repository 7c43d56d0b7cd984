/*
 * Fills a real session storage until it refuses a value, then checks that the shell and a game
 * page in a frame still read the same one. Each has its own instance of storage.ts, so what they
 * share is the storage and the outermost page's memory.
 */
import { afterEach, expect, test } from 'vitest'
import { sessionData } from './storage.ts'

afterEach(() => sessionStorage.clear())

/** Leaves no room for another hundred characters. */
function fillStorage(): void {
  // Ever smaller pieces close the gap that larger ones leave. The count in the key makes each
  // entry new, and only the error of a full storage ends the inner loop.
  for (let length = 2 ** 22; length >= 1; length /= 2) {
    try {
      for (;;) sessionStorage.setItem(`filler ${length} ${sessionStorage.length}`, 'x'.repeat(length))
    } catch {}
  }
}

/** The same storage as a game page sees it, from its frame. */
async function openGamePage(): Promise<typeof sessionData> {
  const frame = document.createElement('iframe')
  document.body.append(frame)
  const script = document.createElement('script')
  script.type = 'module'
  script.textContent = `import { sessionData } from '${new URL('storage.ts', import.meta.url)}'
    frameElement.dispatchEvent(Object.assign(new Event('opened'), { sessionData }))`
  const opened = new Promise<typeof sessionData>(resolve =>
    frame.addEventListener('opened', event => resolve(Reflect.get(event, 'sessionData'))),
  )
  frame.contentDocument?.head.append(script)
  return opened
}

test('a full storage hands a game the questions that were written last, and none of an earlier contest', async () => {
  const game = await openGamePage()
  sessionData.set('questions', '[1]')
  fillStorage()
  const questions = `[${'2,'.repeat(1000)}2]`
  expect(sessionData.set('questions', questions)).toBe(false)
  expect([sessionData.get('questions'), game.get('questions')]).toEqual([questions, questions])
  // After a reload nothing is better than the questions of the contest before.
  expect(sessionStorage.getItem('questions')).toBeNull()

  // This empties the storage but not the memory, which `get` asks first: the game's `set` must
  // also delete the remembered text.
  sessionStorage.clear()
  expect(game.set('questions', '[3]')).toBe(true)
  expect([sessionData.get('questions'), sessionStorage.getItem('questions')]).toEqual(['[3]', '[3]'])
})
