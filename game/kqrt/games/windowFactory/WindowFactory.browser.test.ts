/*
 * Opens windows in a mixed order on the real root and checks how they are drawn and what closing
 * changes.
 */
import { expect, test, vi } from 'vitest'
import { Sprite } from '#stage'
import { applyDrawingOrders } from '#stage/node/drawingOrder'
import { uiRoot } from '#stage/packages'
import { WindowFactory, windowSortingOrder } from './WindowFactory.ts'

const windowOf = (name: string) => ({
  windowName: name,
  mainWindow: new Sprite().set({ name }),
  Open: vi.fn(),
  Close: vi.fn(),
})

test('windows lie by layer and then by their last opening; the first of a name stays', () => {
  const windows = new WindowFactory()
  const first = windowOf('a')
  windows.registWnd('a', first)
  windows.registWnd('a', windowOf('late'))
  windows.registWnd('b', windowOf('b'))
  for (const name of ['pop', 'pop2']) windows.registWnd(name, windowOf(name), windowSortingOrder.PopWindow)
  // Opening a again lifts it over b, but pop stays under pop2, because a window on a higher layer
  // is not added again while it is on the root.
  for (const name of ['pop', 'pop2', 'a', 'b', 'a', 'pop', 'unknown']) windows.openWindow(name)
  applyDrawingOrders()
  expect(uiRoot.drawnChildren.map(({ name }) => name)).toEqual(['b', 'a', 'pop', 'pop2'])

  windows.closeWindow('b')
  // Closes each window but leaves the active flags, so a still counts as active afterwards.
  windows.closeAll()
  expect(['a', 'b', 'unknown'].map(name => windows.getWindowItemInfoActive(name))).toEqual([
    true,
    false,
    false,
  ])
  expect([windows.getWnd('a') === first, first.Close.mock.calls.length]).toEqual([true, 1])
})
