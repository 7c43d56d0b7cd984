import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'chrome']
/** Debian's browser without a window is a third faster. Its command on the path is a script that, ended, leaves it running. */
const withoutWindow = '/usr/lib/chromium/chromium-headless-shell'

/** The browser that tests and pictures of pages use: `CHROMIUM_PATH`, else the fastest one that is installed. */
export function chromiumPath(env: NodeJS.ProcessEnv = process.env): string | undefined {
  if (env.CHROMIUM_PATH) return env.CHROMIUM_PATH
  const folders = (env.PATH ?? '').split(delimiter)
  return [withoutWindow, ...folders.flatMap(folder => names.map(name => join(folder, name)))].find(
    isExecutable,
  )
}

export function isExecutable(path: string): boolean {
  try {
    accessSync(path, constants.X_OK)
    return true
  } catch {
    return false
  }
}

/** Where the processor draws the frames, smooth edges are most of the work, and no test looks at them. */
export const withoutSmoothing = '--webgl-antialiasing-mode=none'

/**
 * The page does all its work, but no pixel is filled. Without a graphics card the filling holds a busy scene to a few
 * frames a second, and each frame then carries the work of many.
 */
export const withoutPixels = '--disable-gl-drawing-for-tests'
