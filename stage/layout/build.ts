import { Animation } from '../animation.ts'
import { Box } from '../box.ts'
import { Button } from '../button.ts'
import { List } from '../list.ts'
import { writeProp } from '../node/props.ts'
import { Sprite } from '../node/sprite.ts'
import { Panel } from '../panel.ts'
import { Clip, Image } from '../picture.ts'
import { ProgressBar } from '../progressBar.ts'
import { Label, Text } from '../text.ts'
import { TextInput } from '../textInput.ts'
import { Timeline } from '../timeline.ts'
import type { Kinds, LayoutRoot, NodeProps, TreeNode } from './description.ts'
import { drawShapes, isShape } from './shapes.ts'
import { Dialog, type NodeClass, View } from './view.ts'

const kinds: Record<keyof Kinds, NodeClass> = {
  View,
  Dialog,
  Box,
  Sprite,
  Panel,
  List,
  Image,
  Clip,
  Animation,
  Label,
  Text,
  TextInput,
  Button,
  ProgressBar,
}
for (const [name, kind] of Object.entries(kinds)) View.regComponent(name, kind)

/** What the builder reads itself. */
const bindings = new Set(['var', 'runtime', 'renderType'])
/** Written after all others, since they have to win over a place and a size. */
const ties = new Set(['left', 'right', 'top', 'bottom', 'centerX', 'centerY'])
/** Written last, when size and style stand, so that it's cut and measured only once. */
const contents = new Set(['skin', 'text', 'label'])

/** Gives a view the properties and the nodes of its description, and its timelines. */
export function build(view: View, root: LayoutRoot): void {
  const builder = new Builder(view)
  builder.furnish(view, root)
  for (const timeline of root.animations ?? []) {
    Reflect.set(view, timeline.name, new Timeline(view, timeline, builder.numbered))
  }
}

class Builder {
  /** The nodes that timelines may move. */
  readonly numbered = new Map<number, Sprite>()

  /** Nodes with a `var` become members of `owner`. */
  constructor(private readonly owner: Sprite) {}

  furnish(node: Sprite, { props, child, compId }: TreeNode | LayoutRoot): void {
    if (compId !== undefined) this.numbered.set(compId, node)
    if (props) write(node, props)
    if (child?.some(isShape)) node.draw.share(child, drawing => drawShapes(drawing, child))
    for (const each of child ?? []) {
      if (isShape(each)) continue
      if (node instanceof List) node.template = () => cellOf(each)
      else this.add(node, each)
    }
  }

  private add(parent: Sprite, description: TreeNode): void {
    const { props } = description
    const node = create(description)
    if (props?.var) Reflect.set(this.owner, props.var, node)
    this.furnish(node, description)
    if (props?.renderType === 'mask') parent.mask = node
    else parent.addChild(node)
  }
}

/** Each cell of a list has the template's nodes as its own members. */
function cellOf(template: TreeNode): Sprite {
  const cell = create(template)
  new Builder(cell).furnish(cell, template)
  return cell
}

function create({ type, props }: TreeNode): Sprite {
  const registered = props?.runtime ? View.component(props.runtime) : undefined
  const Kind = registered ?? (typeof type === 'function' ? type : View.component(type)) ?? View
  return new Kind()
}

const writings = new WeakMap<NodeProps, readonly (readonly [name: string, value: unknown])[]>()

function write(node: Sprite, props: NodeProps): void {
  let writing = writings.get(props)
  if (!writing) {
    const entries = Object.entries(props).filter(([name]) => !bindings.has(name))
    writing = entries.sort(([a], [b]) => turnOf(a) - turnOf(b))
    writings.set(props, writing)
  }
  for (const [name, value] of writing) writeProp(node, name, value)
}

function turnOf(name: string): number {
  if (contents.has(name)) return 2
  return ties.has(name) ? 1 : 0
}
