/*
 * Runs the duel music on a fake sound that only remembers whether it plays, while pause and resume
 * events are raised by hand. A new store and a new `document` for each test keep settings and
 * listeners from leaking into the next.
 */
import { createPinia, setActivePinia } from 'pinia'
import { beforeEach, expect, test, vi } from 'vitest'
import { audio } from '#stage/sound'
import { useUserUses } from '../store/index.ts'
import { duelMusic, PKGlobal } from './duelMusic.ts'

vi.mock('#stage/sound', () => {
  const audio = { mediaElements: true }
  class Sound {
    /**
     * Keeps the flag as it was at construction, the moment for which `loopingSound` turns it off.
     */
    mediaElement = audio.mediaElements
    isPlaying = false
    playing = () => this.isPlaying
    play = () => Object.assign(this, { isPlaying: true })
    pause = () => Object.assign(this, { isPlaying: false })
    stop = this.pause
  }
  return { audio, Sound }
})

beforeEach(() => {
  setActivePinia(createPinia())
  vi.stubGlobal('document', new EventTarget())
})

const raise = (type: string) => document.dispatchEvent(new Event(type))

test('it loops through web audio even where other sounds don’t', () => {
  expect([duelMusic().pkBgAudio.mediaElement, audio.mediaElements]).toEqual([false, true])
})

test('it rests while the app does, and stays silent after its end', () => {
  const music = duelMusic()
  PKGlobal.appResume = vi.fn()
  const steps = [
    music.pkBgAudioStart,
    () => raise('pause'),
    () => raise('resume'),
    music.pkBgAudioEnd,
    () => raise('resume'),
  ]
  // The second resume comes after the end has removed the listeners, hence one `appResume` call
  // for two events.
  const heard = steps.map(step => {
    step()
    return music.pkBgAudioPlaying()
  })
  expect(heard).toEqual([true, false, true, false, false])
  expect(PKGlobal.appResume).toHaveBeenCalledOnce()
})

test('a student who has switched it off never hears it', () => {
  useUserUses().setUserUse({ userId: '', pkBackgroundAudioMutd: true })
  const music = duelMusic()
  music.pkBgAudioStart()
  // Starting adds the listeners even when muted, so resuming must check the setting again.
  raise('resume')
  expect(music.pkBgAudioPlaying()).toBe(false)
})
