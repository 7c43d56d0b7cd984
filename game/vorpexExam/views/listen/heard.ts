import type { Button, Sprite } from '#stage'
import { $_GAME } from '../../state/address.ts'
import { $_color, isLightTheme } from '../../state/theme.ts'

interface CoverNodes {
  readonly loadingNode: Sprite
  readonly reloadAudiosNode: Button
  onReloadAudiosNodeClick(): void
}

/** So many failures in a row go by before the student is asked to help. */
const patience = 2

/** Stands in front of a question whose clips don't come, and in the end offers to load them anew. */
export class LoadingCover {
  /** Failures that count towards the offer. */
  runTime = 0

  constructor(private readonly nodes: CoverNodes) {
    // Its text is dark in the light theme.
    nodes.loadingNode.bgColor = isLightTheme() ? $_color.bgColor : $_GAME.mainColor
    nodes.reloadAudiosNode.on('click', nodes, nodes.onReloadAudiosNodeClick)
  }

  show(): void {
    this.nodes.loadingNode.visible = true
  }

  hide(): void {
    this.nodes.loadingNode.visible = this.nodes.reloadAudiosNode.visible = false
  }

  /** Counts a failure; true when it was one too many, and the button is offered. */
  failed(): boolean {
    const isOffered = this.runTime >= patience
    if (!isOffered) this.runTime++
    this.show()
    this.reloadAudiosShow(isOffered)
    return isOffered
  }

  reloadAudiosShow(visible = true): void {
    this.nodes.reloadAudiosNode.visible = visible
  }
}
