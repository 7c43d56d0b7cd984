/*
 * Checks the loader and its requests in a real browser, with data and blob addresses in place of a
 * server's files. Failures come from missing paths or from a replaced XMLHttpRequest send. The
 * loader is one instance that keeps what it has loaded, so the tests use paths of their own and
 * don't find each other's pictures.
 */
import { expect, test, vi } from 'vitest'
import { loader } from './loader.ts'
import { readBytes } from './request.ts'

/**
 * A data address can hold others: the version map below maps a plain path to an address that
 * contains the whole atlas.
 */
const json = (value: unknown): string => `data:application/json,${encodeURIComponent(JSON.stringify(value))}`

function picture(width: number, height: number): string {
  const canvas = document.createElement('canvas')
  canvas.width = width
  canvas.height = height
  return canvas.toDataURL()
}

test('atlas frames answer to their plain paths, by way of the version map; missing files hold nothing up', async () => {
  await loader.useVersionMap(
    json({
      'res/atlas/img/sky.atlas': json({
        sheets: ['sky.png'],
        frames: { 'img/sky/sun.png': [0, 4, 8, 30, 20, 5, 6, 50, 40] },
      }),
      'res/atlas/img/sky.png': picture(64, 32),
    }),
  )
  const shares: number[] = []
  const list = [
    'res/atlas/img/sky.atlas',
    'missing.png',
    'missing.mp3',
    { url: 'missing.atlas', type: 'bytes' },
  ] as const
  await loader.load(list, share => shares.push(share))
  // Four entries, so each adds a quarter when it settles, whether it arrived or failed.
  expect(shares).toEqual([0.25, 0.5, 0.75, 1])
  expect(loader.mapped('img/plain.png')).toBe('img/plain.png')
  expect(loader.texture('missing.png')).toBeUndefined()
  const sun = loader.texture('img/sky/sun.png')
  // The frame's first number picks the sheet; 50 and 40 come back as the size, 5 as the trim's x
  // and 8 as the frame's y.
  expect([sun?.width, sun?.height, sun?.trim.x, sun?.frame.y]).toEqual([50, 40, 5, 8])
})

test('a version map that has been asked for before is taken, also when it has come already', async () => {
  const request = new XMLHttpRequest()
  request.open('GET', json({ 'img/moon.png': 'img/moon01234567.png' }))
  request.responseType = 'arraybuffer'
  request.send()
  await new Promise(done => request.addEventListener('loadend', done))
  // The request has already ended, so waiting for its loadend here would never finish.
  await loader.useVersionMap(request)
  expect(loader.mapped('img/moon.png')).toBe('img/moon01234567.png')
})

test('without its version map a page finds its files by the spare one', async () => {
  await loader.useVersionMap('missing.json', async () => ({ 'img/star.png': 'img/star01234567.png' }))
  expect(loader.mapped('img/star.png')).toBe('img/star01234567.png')
})

test('a picture asked for many times at once is loaded once', async () => {
  const address = picture(12, 34)
  expect(loader.texture(address)).toBeUndefined()
  // The second call starts while the first is still running and shares its promise.
  const [first, second] = await Promise.all([loader.picture(address), loader.picture(address)])
  expect(first?.width).toBe(12)
  expect(second).toBe(first)
  expect(loader.texture(address)).toBe(first)
})

test('a file that was lost is asked for again, also where a browser gives an empty content for it', async () => {
  // Only the first send is replaced; the next one really fetches the four bytes of 'moon'.
  vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementationOnce(function (this: XMLHttpRequest) {
    Object.defineProperty(this, 'response', { value: new ArrayBuffer() })
    setTimeout(() => this.dispatchEvent(new ProgressEvent('loadend')))
  })
  const bytes = await readBytes(URL.createObjectURL(new Blob(['moon'])))
  vi.restoreAllMocks()
  expect(bytes.byteLength).toBe(4)
})

test('a sound that the line swallows again and again holds nothing up for long', async () => {
  vi.spyOn(XMLHttpRequest.prototype, 'send').mockImplementation(() => {})
  // Must come before `load`, which sets its timer for the sound at once; 10 seconds then outlast
  // the 8 that it waits.
  vi.useFakeTimers()
  const done = vi.fn()
  void loader.load('swallowed.mp3').then(done)
  await vi.advanceTimersByTimeAsync(10_000)
  vi.useRealTimers()
  vi.restoreAllMocks()
  expect(done).toHaveBeenCalled()
})
