import { isRecord } from '#common/read'
import { isAtlas } from '../atlas.ts'
import { View } from '../layout/view.ts'
import { loader } from '../loader.ts'
import { Sprite } from '../node/sprite.ts'
import { stage } from '../stage.ts'
import { Component } from './component.ts'
import { type ComponentData, itemAddress, type PackageFile } from './format.ts'
import { IconLoader, PercentBar } from './widgets.ts'

/** Sets of components with their pictures, each described by one file. */
class Packages {
  /** The ending of the descriptions' files. */
  fileExtension = 'atlas'
  private readonly added = new Map<string, PackageFile>()

  /** Takes in the package at a path such as "fui/common". Its description and sheets have been loaded. */
  add(path: string): void {
    const url = `${path}.${this.fileExtension}`
    const bytes = loader.bytes(url)
    const file: unknown = bytes && JSON.parse(new TextDecoder().decode(bytes))
    if (!isPackageFile(file)) throw new Error(`${url} has not been loaded, or is no package`)
    const name = path.slice(path.lastIndexOf('/') + 1)
    this.added.set(name, file)
    loader.useFrames(url, file)
    for (const [item, data] of Object.entries(file.components)) {
      View.regComponent(itemAddress(name, item), Component.bind(null, data))
    }
  }

  has(name: string): boolean {
    return this.added.has(name)
  }

  describe(name: string, item: string): ComponentData {
    const data = this.added.get(name)?.components[item]
    if (!data) throw new Error(`There is no ${itemAddress(name, item)}`)
    return data
  }

  /** From now on the item is built as this class, also where another component holds it. */
  bind(component: (new () => Component) & { readonly URL: string }): void {
    View.regComponent(component.URL, component)
  }

  create(name: string, item: string): Sprite {
    const Built = View.component(itemAddress(name, item))
    return Built ? new Built() : new Component(this.describe(name, item))
  }
}

const isPackageFile = (file: unknown): file is PackageFile =>
  isAtlas(file) && 'components' in file && isRecord(file.components)

View.regComponent('IconLoader', IconLoader)
View.regComponent('PercentBar', PercentBar)

export const packages = new Packages()

/** Holds all windows, by their `zOrder` and then by the time of adding. The page puts it into any of its nodes. */
export const uiRoot = new Sprite().set({ name: 'uiRoot', mouseThrough: true })

function followStage(): void {
  uiRoot.set({ width: stage.width, height: stage.height })
}

followStage()
stage.on('resize', uiRoot, followStage)
