import { findEntry } from './catalogue.ts'

const scene = findEntry(new URLSearchParams(location.search).get('entry') ?? '')?.scene

async function play(): Promise<void> {
  if (!scene) throw new Error('The address names no scene')
  // Pictures and sounds lie beside the page that the scene belongs to.
  document.head.append(Object.assign(document.createElement('base'), { href: scene.base }))
  await scene.play()
}

window.sceneShown = play()
