import type { Plugin } from 'vite'

/** The oldest browsers that the pages run on. */
export const floor = { chrome: 95, safari: 15 }

/** Builds for the floor: newer syntax is rewritten, missing built-ins are filled in, and the splash knows the versions. */
export function browserFloor(): Plugin {
  return {
    name: 'browser-floor',
    config: () => ({
      build: { target: [`chrome${floor.chrome}`, `safari${floor.safari}`, `ios${floor.safari}`] },
    }),
    transformIndexHtml: {
      order: 'pre',
      handler: html =>
        html
          .replace('<script type="module"', '<script type="module" src="/common/builtIns.ts"></script>$&')
          .replace('data-floor', `data-chrome="${floor.chrome}" data-safari="${floor.safari}"`),
    },
  }
}
