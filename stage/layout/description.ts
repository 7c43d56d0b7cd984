import type { Animation } from '../animation.ts'
import type { Box } from '../box.ts'
import type { Button } from '../button.ts'
import type { List } from '../list.ts'
import type { Sprite } from '../node/sprite.ts'
import type { Panel } from '../panel.ts'
import type { Clip, Image } from '../picture.ts'
import type { ProgressBar } from '../progressBar.ts'
import type { Label, Text } from '../text.ts'
import type { TextInput } from '../textInput.ts'
import type { Timeline, TimelineData } from '../timeline.ts'
import type { Dialog, NodeClass, View } from './view.ts'

/** Properties that a description may set on every node. */
type General =
  | 'name'
  | 'x'
  | 'y'
  | 'width'
  | 'height'
  | 'left'
  | 'right'
  | 'top'
  | 'bottom'
  | 'centerX'
  | 'centerY'
  | 'scaleX'
  | 'scaleY'
  | 'rotation'
  | 'skewX'
  | 'skewY'
  | 'pivotX'
  | 'pivotY'
  | 'anchorX'
  | 'anchorY'
  | 'alpha'
  | 'visible'
  | 'zOrder'
  | 'bgColor'
  | 'bgShape'
  | 'cacheAs'
  | 'mouseEnabled'
  | 'mouseThrough'

type TextProperty =
  | 'text'
  | 'font'
  | 'fontSize'
  | 'color'
  | 'bold'
  | 'italic'
  | 'underline'
  | 'align'
  | 'valign'
  | 'leading'
  | 'padding'
  | 'wordWrap'
  | 'overflow'
  | 'stroke'
  | 'strokeColor'
  | 'borderColor'

type ButtonProperty =
  | 'skin'
  | 'sizeGrid'
  | 'stateNum'
  | 'selected'
  | 'gray'
  | 'disabled'
  | 'label'
  | 'labelSize'
  | 'labelColors'
  | 'labelFont'
  | 'labelBold'
  | 'labelAlign'
  | 'labelPadding'
  | 'labelStroke'
  | 'labelStrokeColor'

export interface NodeProps extends Partial<Pick<Sprite, General>> {
  /** The view's member that holds the node. */
  var?: string
  /** Shows only what of its parent lies under it, and not itself. */
  renderType?: 'mask'
  /** Name of the registered class to build instead of the plain kind. */
  runtime?: string
}

interface PanelProps extends NodeProps, Partial<Pick<Panel, 'vScrollBarSkin'>> {}
interface ListProps extends PanelProps, Partial<Pick<List, 'repeatX' | 'spaceX' | 'spaceY'>> {}
interface ImageProps extends NodeProps, Partial<Pick<Image, 'skin' | 'sizeGrid' | 'tiled' | 'round'>> {}
interface ClipProps
  extends NodeProps,
    Partial<Pick<Clip, 'skin' | 'clipX' | 'clipY' | 'index' | 'interval' | 'autoPlay'>> {}
interface AnimationProps extends NodeProps, Partial<Pick<Animation, 'source' | 'index' | 'interval'>> {}
interface TextProps extends NodeProps, Partial<Pick<Text, TextProperty>> {}
interface InputProps
  extends TextProps,
    Partial<Pick<TextInput, 'skin' | 'sizeGrid' | 'editable' | 'prompt' | 'maxChars'>> {}
interface ButtonProps extends NodeProps, Partial<Pick<Button, ButtonProperty>> {}
interface BarProps extends NodeProps, Partial<Pick<ProgressBar, 'skin' | 'sizeGrid' | 'value'>> {}

interface ShapeProps {
  x?: number
  y?: number
  fillColor?: string
  lineColor?: string
  lineWidth?: number
}
interface RectProps extends ShapeProps {
  width: number
  height: number
}
interface CircleProps extends ShapeProps {
  radius: number
}
interface PieProps extends CircleProps {
  startAngle: number
  endAngle: number
}
interface PolyProps extends ShapeProps {
  /** "x,y,x,y" and so on. */
  points: string
}

/** Drawn on their parent; no nodes of their own. */
export interface Shapes {
  Rect: RectProps
  Circle: CircleProps
  Pie: PieProps
  Poly: PolyProps
}

/** Each kind of node: its class and what a description may set on it. */
export interface Kinds {
  View: [View, NodeProps]
  Dialog: [Dialog, NodeProps]
  Box: [Box, NodeProps]
  Sprite: [Sprite, NodeProps]
  Panel: [Panel, PanelProps]
  List: [List, ListProps]
  Image: [Image, ImageProps]
  Clip: [Clip, ClipProps]
  Animation: [Animation, AnimationProps]
  Label: [Label, TextProps]
  Text: [Text, TextProps]
  TextInput: [TextInput, InputProps]
  Button: [Button, ButtonProps]
  ProgressBar: [ProgressBar, BarProps]
}

interface Described<Type, Props> {
  type: Type
  props?: Props
  child?: readonly LayoutNode[]
  /** Number by which timelines address the node. */
  compId?: number
}

export type ShapeNode = { [K in keyof Shapes]: { type: K; props: Shapes[K] } }[keyof Shapes]
type PlainNode = { [K in keyof Kinds]: Described<K, Kinds[K][1]> }[keyof Kinds]
/** Besides the plain kinds a node can be of any class, given here or registered under its `runtime`. */
type ClassNode = Described<NodeClass, NodeProps>
type RegisteredNode = Described<string & {}, NodeProps> & { props: { runtime: string } }

/** A node with a place in the tree; shapes are only drawn on one. */
export type TreeNode = PlainNode | ClassNode | RegisteredNode
export type LayoutNode = TreeNode | ShapeNode

export interface LayoutRoot extends Described<'View' | 'Dialog', NodeProps> {
  animations?: readonly TimelineData[]
}

/** Names of properties that their kind of node doesn't know. */
type Strays<N> = N extends { type: infer T; props: infer P } ? Exclude<keyof P, keyof PropsOf<T>> : never

/** Takes nothing for properties that their kind of node doesn't know, so that each shows as an error. */
export type Checked<D> = [Strays<Nodes<D>>] extends [never] ? unknown : Marked<D>
interface Marked<N> {
  props?: { readonly [Stray in Strays<N>]: never }
  child?: N extends { child: infer C }
    ? { readonly [I in Extract<keyof C, `${number}`>]: Marked<C[I]> }
    : never
}

type PropsOf<T> = T extends keyof Kinds ? Kinds[T][1] : T extends keyof Shapes ? Shapes[T] : NodeProps

type Nodes<N> = N extends { type: 'List' }
  ? N
  : N | (N extends { child: readonly (infer C)[] } ? Nodes<C> : never)
type Bound<N> = Extract<N, { props: { var: string } }>

/** The class of a node. A list's cells are of the class that its template describes. */
type NodeOf<N> = N extends { type: infer T }
  ? T extends 'List'
    ? N extends { child: readonly [infer Cell] }
      ? List<NodeOf<Cell> & Members<Cell>>
      : List
    : T extends keyof Kinds
      ? Kinds[T][0]
      : T extends new () => infer Node
        ? Node
        : View
  : never

/** Every node with a `var`, as a member of that name. */
export type Members<D> = {
  [N in Bound<D extends { child: readonly (infer C)[] } ? Nodes<C> : never> as N['props']['var']]: NodeOf<N>
}

export type Timelines<D> = D extends { animations: readonly (infer A extends TimelineData)[] }
  ? { [T in A as T['name']]: Timeline }
  : unknown
