/*
 * Builds one HTML page for looking over the art, with a section for each page folder: animations
 * first, still pictures after. section reads the atlases from disk and makes a function that draws
 * one picture, cut from its atlas sheet or as a plain image; stills and animations both go through
 * it. The script in the page then shows one key of each animation at a time. The atlas files must
 * be in place under assets before this runs.
 */
import { readFileSync } from 'node:fs'
import { join, posix } from 'node:path'
import { atlasPath } from './atlas.ts'
import { type Page, pages } from './index.ts'
import type { Animation, Picture } from './picture.ts'

/**
 * The piece of w by h lies at x, y on the sheet and at offsetX, offsetY within the picture.
 */
type Frame = [sheet: number, x: number, y: number, w: number, h: number, offsetX: number, offsetY: number]

interface Atlas {
  sheets: string[]
  frames: Record<string, Frame>
}

/** Grounds on which the pages show their pictures. */
const grounds: Record<string, [dark: string, light: string]> = {
  '': ['#fff8ea', '#4cb4e7'],
  'game/vorpexExam/': ['#0a1f34', '#f1ebd8'],
  'game/kqrt/': ['#24344e', '#fff8ea'],
}

/** A page that shows every built picture at its size and plays every animation. */
export function contactSheet(assets: string): string {
  // A round lasts frames + 8, so the last key stays 8 frames longer before the animation starts
  // again. With keys at 0, 3 and 6, frame 4.2 shows the second one.
  return `<!doctype html>
<html lang="en"><meta charset="utf-8"><title>Contact sheet</title>
<style>
  body { margin: 0; font: 12px sans-serif; color: #fff }
  section { padding: 16px; background: var(--dark) }
  .light section { background: var(--light); color: #3b2a20 }
  h2 { font-size: 20px }
  figure { display: inline-block; margin: 8px; vertical-align: top; max-width: 100% }
  figcaption { max-width: 100%; overflow-wrap: anywhere; opacity: .75 }
  .box { position: relative; overflow: hidden; max-width: 100% }
  .box > * { position: absolute; background-repeat: no-repeat; transform-origin: 0 0 }
  button { position: fixed; right: 16px; top: 16px; z-index: 1; padding: 8px 16px; font: inherit }
</style>
<button onclick="document.body.classList.toggle('light')">Other ground</button>
${pages.map(page => section(page, assets)).join('\n')}
<script>
  const started = performance.now()
  const figures = [...document.querySelectorAll('[data-keys]')].map(box => ({
    parts: [...box.children], keys: JSON.parse(box.dataset.keys), fps: +box.dataset.fps, frames: +box.dataset.frames }))
  function tick(now) {
    for (const { parts, keys, fps, frames } of figures) {
      const frame = ((now - started) / 1000 * fps) % (frames + 8)
      const shown = keys.findLastIndex(at => at <= frame)
      parts.forEach((part, i) => { part.hidden = i !== shown })
    }
    requestAnimationFrame(tick)
  }
  requestAnimationFrame(tick)
</script></html>`
}

function section({ folder, pictures, animations }: Page, assets: string): string {
  // A folder without an entry in grounds makes this line throw.
  const [dark, light] = grounds[folder]
  const atlases = new Map(
    [...new Set(pictures.map(one => one.atlas))]
      .filter(name => name !== undefined)
      .map(name => {
        const text = readFileSync(join(assets, folder, atlasPath(name)), 'utf8')
        return [name, JSON.parse(text) as Atlas]
      }),
  )
  const image = (one: Picture): string => {
    const atlas = one.atlas === undefined ? undefined : atlases.get(one.atlas)
    if (!atlas || !one.atlas) return `<img src="assets/${folder}${one.path}" alt="">`
    const [sheet, x, y, w, h, left, top] = atlas.frames[one.path]
    // posix.join writes forward slashes on every system, as an address in CSS needs them.
    const address = posix.join('assets', folder, posix.dirname(atlasPath(one.atlas)), atlas.sheets[sheet])
    const place = `left:${left}px;top:${top}px;width:${w}px;height:${h}px`
    return `<div style="${place};background-image:url(${address});background-position:${-x}px ${-y}px"></div>`
  }
  const byPath = new Map(pictures.map(one => [one.path, one]))
  // Pictures 1 px wide and those with trim are not shown as stills, but byPath still holds them
  // for the animations.
  const seen = pictures.filter(one => one.width > 1 && !one.trim)
  const stills = seen.map(one => figure(one.path, one.width, one.height, image(one)))
  const moving = animations.map(one => player(one, byPath, image))
  return `<section style="--dark:${dark};--light:${light}"><h2>${folder || 'shell'}</h2>${[...moving, ...stills].join('\n')}</section>`
}

function player(
  animation: Animation,
  pictures: Map<string, Picture>,
  image: (one: Picture) => string,
): string {
  const { path, fps, frames, keys } = animation
  const shown = keys.map(key => ({ key, one: pictures.get(key.skin) }))
  // The box fits the largest key after scaling. A mirrored key has a negative scale, hence abs.
  const [width, height] = [
    Math.max(...shown.map(({ one, key }) => (one?.width ?? 0) * Math.abs(key.scaleX))),
    Math.max(...shown.map(({ one, key }) => (one?.height ?? 0) * Math.abs(key.scaleY))),
  ]
  const parts = shown.map(({ key, one }) => {
    if (!one) return `<b>${key.skin} is missing</b>`
    // CSS applies these from right to left: the anchor goes to the origin, the scale acts there,
    // then the anchor goes to its place in the box. In a box 100 wide, a picture 100 wide with
    // anchor 0.5 and scale 0.5 has its left edge at -50, then -25, and finally 25.
    const move = `translate(${key.anchorX * width}px,${key.anchorY * height}px) scale(${key.scaleX},${key.scaleY})`
    const back = `translate(${-key.anchorX * one.width}px,${-key.anchorY * one.height}px)`
    // The page's style positions only direct children of the box, so a piece of an atlas, one
    // level deeper, gets its own absolute position. A plain img has no style attribute and stays
    // as it is.
    return `<div hidden style="transform:${move} ${back};width:${one.width}px;height:${one.height}px">${image(one).replace('style="', 'style="position:absolute;')}</div>`
  })
  const data = `data-keys="${JSON.stringify(keys.map(key => key.at))}" data-fps="${fps}" data-frames="${frames}"`
  return figure(path, width, height, parts.join(''), data)
}

/**
 * The figure is at least 90 px wide, so that the caption of a tiny picture has room.
 */
const figure = (path: string, width: number, height: number, inside: string, data = ''): string =>
  `<figure style="width:${Math.max(width, 90)}px"><div class="box" ${data} style="width:${width}px;height:${height}px">${inside}</div><figcaption>${path} ${Math.round(width)}×${Math.round(height)}</figcaption></figure>`
