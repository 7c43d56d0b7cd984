import { accessSync, constants } from 'node:fs'
import { delimiter, join } from 'node:path'

const names = ['chromium', 'chromium-browser', 'google-chrome', 'chrome']

/** The browser that tests and pictures of pages use: `CHROMIUM_PATH`, else the first one on the path. */
export function chromiumPath(env: NodeJS.ProcessEnv = process.env): string | undefined {
  if (env.CHROMIUM_PATH) return env.CHROMIUM_PATH
  const folders = (env.PATH ?? '').split(delimiter)
  return folders.flatMap(folder => names.map(name => join(folder, name))).find(isExecutable)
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
