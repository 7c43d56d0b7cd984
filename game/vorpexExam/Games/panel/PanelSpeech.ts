import { PanelBeads } from './PanelBeads.ts'

/** The panel with the questions that are heard; it has no voice yet. */
export abstract class PanelSpeech extends PanelBeads {
  times = 0

  restart(): void {
    this.showAnswerMeans()
  }

  speedChange(): void {}

  protected hush(): void {}
}
