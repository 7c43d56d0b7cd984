/*
 * Lists panels, overlays and failures that can't be reached by tapping through the shell. Nearly
 * every entry is a scene that starts the shell at a route and then calls a function of scenes.ts;
 * the WeChat ones instead replace the phone's plugins before the shell starts. The result entries
 * share one panel and differ in the data and the taps that follow.
 */
import { after, group } from '../entry.ts'
import { order } from '../hosts/service.ts'
import { type SceneOptions, shellScene } from '../hosts/shell.ts'
import { lostResult, placesResult, sumsResult, tableResult } from './results.ts'

/**
 * A type alone, which is erased, so scenes.ts still loads just when a scene plays.
 */
type Scenes = typeof import('./scenes.ts')

/**
 * play receives the loaded module and picks its function from it. Whatever it returns is awaited,
 * so a rejected promise fails the scene.
 */
const overHome = (title: string, play: (scenes: Scenes) => unknown, options?: SceneOptions) =>
  shellScene(title, '/', async () => play(await import('./scenes.ts')), options)

/**
 * The play function is empty because the login screen itself is what's to be seen, with the
 * replaced plugins behind it.
 */
const wechat = (title: string, code: string, taps: string[] = []) =>
  shellScene(title, '/login/', async () => {}, {
    user: null,
    taps,
    // prepare runs before startShell imports the shell, so the plugins are in place when its code
    // first looks for them.
    prepare: async () => (await import('./phone.ts')).bringWechat(code),
  })

/**
 * The code for wechatNew is made when this module loads, so a reload brings another one.
 */
export default group('Shell: what no screen opens', {
  wechat: wechat('WeChat: a linked account', 'demo'),
  wechatNew: wechat('WeChat: a new account', `new-${Date.now()}`, ['用微信登录']),
  won: overHome('Result panel', ({ result }) => result(sumsResult)),
  lost: overHome('Result panel: lost', ({ result }) => result(lostResult)),
  sums: overHome('Questions: sums, powers, roots', ({ result }) => result(sumsResult), {
    taps: ['查看错题', '我的做题'],
  }),
  tables: overHome('Questions: thinking tables', ({ result }) => result(tableResult), {
    taps: ['查看错题', '我的做题'],
  }),
  places: overHome('Questions: places', ({ result }) => result(placesResult), { taps: ['查看错题'] }),
  gameHost: overHome('Game frame host', ({ gameHost }) => gameHost()),
  homeGame: overHome('A game over the home screen', ({ screenGame }) => screenGame()),
  hangingGame: after(
    5800,
    overHome('A game that doesn’t load', ({ screenGame }) => screenGame('?hangs')),
  ),
  practiceGame: shellScene('A game over the practice channel', '/demonstrate/', async () =>
    (await import('./scenes.ts')).screenGame(),
  ),
  creditRanking: overHome('Credit ranking', ({ creditRanking }) => creditRanking()),
  rest: overHome('Play time is used up', ({ rest }) => rest(), {
    // Sent before the frame is shown, so the service has the order when the shell starts; the
    // scene then calls the check itself.
    before: () => order('rest', { seconds: 600 }),
  }),
  keypad: overHome('Keypad', ({ keypad }) => keypad()),
  chooser: overHome('Chooser, several choices', ({ chooser }) => chooser()),
  headBar: overHome('Head bar', ({ headBar }) => headBar()),
  debugBox: overHome('Debug box', ({ debugBox }) => debugBox()),
  noSession: after(
    4000,
    overHome('The session can’t be confirmed', ({ noSession }) => noSession()),
  ),
  updateTip: overHome('Update: the offer', ({ updateTip }) => updateTip()),
  installing: overHome('Update: installing', ({ installing }) => installing()),
})
