/*
 * Tries both directions of a `MessageLine` against a stubbed `window`: which incoming messages
 * reach the handler, and to which origin outgoing ones are addressed.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { type GameApiMessage, MessageLine } from './line.ts'

/**
 * Compared by identity only, so an empty object will do; the `{}` of the last row is another
 * object and thus a stranger.
 */
const partner = {} as Window

class Line extends MessageLine<object> {
  heard: string[] = []
  override otherWindow = partner

  receiveMessageCore({ method }: GameApiMessage): void {
    this.heard.push(method)
  }
}

afterEach(() => vi.unstubAllGlobals())

test.each([
  ['of the page’s origin', 'https://a.example', partner, 'https://a.example', true],
  ['of another origin', 'https://a.example', partner, 'null', false],
  ['opened from a file, as this page was', 'file://', partner, 'null', true],
  ['of a stranger, between files', 'file://', {}, 'null', false],
])('a message %s', (_case, own, source, origin, isHeard) => {
  vi.stubGlobal('window', { location: { origin: own, protocol: `${own.split(':')[0]}:` } })
  const line = new Line()
  line.receiveMessage({ source, origin, data: { method: 'init', id: '1' } } as MessageEvent)
  // Between files the origin check lets 'null' pass, so in the last row the source alone turns the
  // message away.
  expect(line.heard).toEqual(isHeard ? ['init'] : [])
})

test.each([
  ['its own origin', 'https://a.example', 'https://a.example'],
  ['a file, which has no origin to name', 'file://', '*'],
])('a message to a page of %s', (_case, own, target) => {
  vi.stubGlobal('window', { location: { origin: own, protocol: `${own.split(':')[0]}:` } })
  const line = new Line()
  const postMessage = vi.fn()
  line.otherWindow = { postMessage } as unknown as Window
  line.postDone('1')
  expect(postMessage).toHaveBeenCalledWith(expect.anything(), target)
})
