/*
 * Plays real sounds in a browser to check how both managers' music follows the stage's hidden and
 * shown events, and how the public one keeps effects apart from its music. A sound starts only
 * some time after the call, so playing is polled, while stopping is checked at once.
 */
import { afterEach, beforeAll, expect, test, vi } from 'vitest'
import { userEvent } from 'vitest/browser'
import { stage } from '#stage'
import { Sound } from '#stage/sound'
import { SoundManager } from '../kqrt/SoundManager.ts'
import { PublicSoundManager } from './PublicSoundManager.ts'

const music = 'sounds/bg_music.mp3'
const click = 'sounds/switch.mp3'
const heard = (sound: Sound) => expect.poll(() => sound.playing(), { timeout: 30_000 }).toBe(true)

beforeAll(async () => {
  // The relative sound paths resolve against this base, so it must be in place before the first
  // play.
  document.head.append(Object.assign(document.createElement('base'), { href: '/game/kqrt/' }))
  // Browsers hold sounds back until the page is touched.
  await userEvent.click(document.body)
})
afterEach(() => {
  for (const manager of [SoundManager, PublicSoundManager]) manager.stopMusic()
})

test.each([
  ['the page’s own', SoundManager, true],
  ['the public', PublicSoundManager, false],
])('%s manager rests with the page', async (_, manager, resumesPaused) => {
  const first = manager.playMusic(click)
  const track = manager.playMusic(music)
  expect(first.state()).toBe('unloaded')
  await heard(track)
  stage.event('hidden')
  expect(track.playing()).toBe(false)
  stage.event('shown')
  await heard(track)
  manager.pauseMusic()
  stage.event('shown')
  // The public manager resumes only while `_musicPlaying` is set, so music that was paused on
  // purpose stays silent.
  expect(track.playing()).toBe(resumesPaused)
})

test('an effect is repeated and completed once, and what is done to effects spares the music', async () => {
  const track = PublicSoundManager.playMusic(music)
  const [complete, ended] = [vi.fn(), vi.fn()]
  const sound = PublicSoundManager.playSound(click, 3, { run: complete }).on('end', ended)
  // The counter runs 3, 2, 1, 0: two ends replay the sound, the third calls `run`.
  await expect.poll(() => complete, { timeout: 30_000 }).toHaveBeenCalledOnce()
  expect(ended).toHaveBeenCalledTimes(3)
  await heard(track)
  PublicSoundManager.setSoundVolume(0.5)
  PublicSoundManager.stopAllSound()
  expect([sound.volume, track.volume, track.playing()]).toEqual([0.5, 1, true])
  // The click is found again by its address, so no third sound is made.
  expect([PublicSoundManager.play(click), Sound.all().length]).toEqual([sound, 2])
})
