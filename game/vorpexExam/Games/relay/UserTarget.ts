import { countStrToBit } from '#shared/text/textFit'
import { DEFAULT_AVATAR } from '../../state/round.ts'
import { UserTargetUI } from '../../ui/UserTargetUI.ts'

export interface UserInfo {
  /** Stands above the track and points down at it; the others hang below. */
  reverse: boolean
  name: string
  id: number
  avatar: string
}

/** A player's pin on the small track: the picture, or the beginning of the name. */
export class UserTarget extends UserTargetUI {
  constructor(readonly userInfo: UserInfo) {
    super()
    const { reverse, name, avatar } = userInfo
    const hasPicture = avatar !== '' && avatar !== DEFAULT_AVATAR
    const y = reverse ? 25 : 35
    const text = name.slice(0, countStrToBit(name.slice(0, 2)) <= 2 ? 2 : 1)
    this.bg.set({ skin: `img/game/relay/user_target${reverse ? 2 : ''}.png`, skewX: reverse ? 180 : 0 })
    this.headerImg.set({ visible: hasPicture, y, ...(hasPicture && { skin: avatar }) })
    this.nameLabel.set({
      visible: !hasPicture,
      anchorY: 0.5,
      y,
      text,
      color: reverse ? '#8d0000' : '#cd7200',
    })
    this.cacheAs = 'bitmap'
  }
}
