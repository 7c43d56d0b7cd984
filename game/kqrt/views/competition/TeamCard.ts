import { Image, Label, type Props } from '#stage'
import { defaultPortrait, type TeamScoreRow } from './standings.ts'

/** A team's place, name, score and three members. */
export class TeamCard extends Image {
  readonly portraits = [67, 159, 249].map((x, k) =>
    this.addChild(new Image()).set({
      name: `u${k + 1}`,
      x,
      y: 77,
      width: 75,
      height: 75,
      skin: defaultPortrait,
    }),
  )
  /** Marks the student's own team. */
  readonly tag = this.addChild(new Image()).set({
    name: 'tag',
    x: 190,
    y: -10,
    skin: 'ui/team-tags.png',
    visible: false,
  })
  readonly rankNum = this.addLabel({ name: 'rankNum', x: 30, y: 35, width: 55, fontSize: 40, bold: true })
  readonly score = this.addLabel({ name: 'score', x: 70, y: 167, width: 255, height: 30, text: '积分：0' })
  readonly teamName = this.addLabel({ name: 'teamName', x: 109, y: 26, width: 222, height: 30, text: '团队' })

  constructor(place: number) {
    super()
    this.set<Image>({ name: `rank${place}`, skin: 'ui/rank.png', width: 360, height: 210 })
    this.rankNum.text = String(place)
  }

  fill({ name, score, isSelf = false, playerList = [] }: TeamScoreRow): void {
    this.teamName.text = name
    this.score.text = `积分：${score}`
    this.tag.visible = isSelf
    for (const [k, portrait] of this.portraits.entries()) portrait.skin = playerList[k] ?? ''
  }

  private addLabel(props: Props<Label>): Label {
    return this.addChild(new Label()).set({
      fontSize: 25,
      color: '#ffffff',
      align: 'center',
      valign: 'middle',
      ...props,
    })
  }
}
