/** What the built pages may use above the floor, by the reason why it does no harm. */
export const exceptions: Readonly<Record<string, readonly string[]>> = {
  'filled in by common/builtIns.ts': [
    ...[
      '.at()',
      '.findLast()',
      '.findLastIndex()',
      '.toReversed()',
      '.toSorted()',
      '.toSpliced()',
      '.with()',
    ],
    ...['Object.hasOwn', 'structuredClone'],
  ],
  'libraries ask for it before they use it': [
    ...['.requestVideoFrameCallback()', '.cancelVideoFrameCallback()', '.convertToBlob()'],
    ...['.createPolicy()', '.startViewTransition()'],
  ],
  "the renderer's code for what the stage never does": ['.getPreferredCanvasFormat()'],
  'style whose loss is harmless': [
    'text-wrap',
    'overscroll-behavior',
    'resize',
    'scrollbar-width',
    ':focus-visible',
    'text-size-adjust: none',
  ],
  'a tablet has no such pointer': [
    'cursor: pointer',
    'cursor: default',
    'cursor: move',
    'cursor: not-allowed',
  ],
  'only a flex box took them later, and here they stand in grids': [
    'align-content: start',
    'place-self: end',
  ],
}
