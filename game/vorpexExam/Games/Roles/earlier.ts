import { log } from '#common/log'
import { Sound } from '#stage/sound'
import { Game } from '../../Game.ts'
import { type SoundKey, soundAddress } from '../../Resource.ts'
import { method } from '../../Util/method.ts'
import { palm, taoist } from './sheets/fighters.ts'
import { hits, type RoleSheet } from './sheets/sheet.ts'

/** The priest as his two earlier forms have him: stronger blows, and no bolts of their own. */
export const earlierTaoist: RoleSheet = {
  ...taoist,
  aniConfig: [
    { ...palm('hit-1'), ...hits(10, 50, 1) },
    { ...palm('hit-2'), ...hits(10, 150, 999) },
    { ...palm('hit-3'), ...hits(30, 200, 999) },
  ],
  skills: taoist.skills.map(skill => ({ ...skill, img: 'img/game/role/taoist/right_7.png' })),
}

/** A sound that a role keeps for itself instead of using the board's. */
export class OwnSound {
  private readonly sound: Sound

  constructor(key: SoundKey, failure: string) {
    this.sound = new Sound({ src: [soundAddress(key)] }).on('loaderror', reason => log.warn(failure, reason))
  }

  play(): void {
    if (method.checkAllowToPlay('effects')) Game.audioResume(() => this.sound.play())
  }

  unload(): void {
    this.sound.off().unload()
  }
}
