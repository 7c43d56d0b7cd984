import { randomInt } from '#common/numbers'
import { encoded } from '#common/url'
import { Urls } from '../../core/api/urls/index.ts'
import { app } from '../../core/app.ts'
import { StaticResourceInfo } from '../../core/lib/StaticResourceInfo.ts'

/** Where a game's page lies: by the catalogue, else among the games to be found. Nothing outside of `game/` is one. */
export function gameAddress(pagePath: string, lang: string): string | undefined {
  const [id] = pagePath.split('/index.html')
  const known = StaticResourceInfo.find(game => game.id === id)
  const page = known ? known.path + (/\?.*/s.exec(pagePath)?.[0] ?? '') : `game/find/${pagePath}`
  if (!known && !isGamePage(page)) return undefined
  const keys = {
    r: randomInt(9_999_999_999),
    runEnv: Urls.checkEnv() ? app.runEnv : 'dev',
    lang,
    app: app.name,
  }
  return `${app.static}${page}${page.includes('?') ? '&' : '?'}${encoded(keys)}`
}

/** As the browser reads the address, and as a server does that decodes slashes first. */
const isGamePage = (page: string): boolean =>
  [page, page.replace(/%2f|%5c/gi, '/')].every(address =>
    new URL(address, 'https://shell.invalid/app/').pathname.startsWith('/app/game/'),
  )
