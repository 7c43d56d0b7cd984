import { Sound } from '#stage/sound'
import type { ExamSounds } from '../model/contract.ts'
import { type SoundKey, soundAddress } from '../Resource.ts'

/** The sounds of one exam. They load at once, so that the first verdict is heard in time. */
export class Sounds implements ExamSounds {
  private readonly all: Sound[] = []
  readonly rightAudios = this.loadAll('right', 'right2', 'right3', 'right4', 'right5')
  readonly wrongAudios = this.loadAll('wrong', 'wrong2')
  readonly anyRightAudio = this.load('rightAny')
  readonly anyWrongAudio = this.load('wrongAny')
  readonly nextAudio = this.load('next')
  readonly switchAudio = this.load('switch')
  readonly clickBtn2Audio = this.load('clickBtn2')
  readonly writeAnswerAudio = this.load('writeAnswer')

  stop(): void {
    for (const sound of this.all) sound.stop()
  }

  /** The exam is over: nobody is told of a sound's end any more. */
  destroy(): void {
    for (const sound of this.all) sound.off().unload()
  }

  private load(key: SoundKey): Sound {
    const sound = new Sound({ src: [soundAddress(key)] })
    this.all.push(sound)
    return sound
  }

  private loadAll(...keys: SoundKey[]): Sound[] {
    return keys.map(key => this.load(key))
  }
}
