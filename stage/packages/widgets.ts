import { Image } from '../picture.ts'
import { ProgressBar } from '../progressBar.ts'

/** A place for a picture that the code chooses; its `runtime` is "IconLoader". */
export class IconLoader extends Image {
  get icon(): string {
    return this.skin
  }

  set icon(path: string) {
    this.skin = path
  }
}

/** A bar whose value runs from 0 to 100; its `runtime` is "PercentBar". */
export class PercentBar extends ProgressBar {
  override get value(): number {
    return super.value * 100
  }

  override set value(percent: number) {
    super.value = percent / 100
  }
}
