import { loader } from '#stage'
import { isDebug } from './state/address.ts'

/** Every sound of this page by its key. */
const origin = {
  click: 'sounds/click-2.mp3',
  clickBtn2: 'sounds/click_btn.mp3',
  countdown: 'sounds/countdown.mp3',
  countdown2: 'sounds/backwards.mp3',
  switch: 'sounds/switch.mp3',

  right: 'sounds/right.mp3',
  right2: 'sounds/right2.mp3',
  right3: 'sounds/right3.mp3',
  right4: 'sounds/right4.mp3',
  right5: 'sounds/right5.mp3',
  rightAny: 'sounds/right_any.mp3',
  wrong: 'sounds/wrong.mp3',
  wrong2: 'sounds/wrong2.mp3',
  wrongAny: 'sounds/wrong_any.mp3',
  next: 'sounds/next.mp3',
  writeAnswer: 'sounds/writeAnswer.mp3',

  noticeWatch: 'sounds/noticeWatch.mp3',
  noticeWatchBead: 'sounds/noticeWatchBead.mp3',
  noticeListen: 'sounds/noticeListen.mp3',
  noticeListenBead: 'sounds/noticeListenBead.mp3',
  noticeLight: 'sounds/noticeLight.mp3',
  noticeBeadToDigit: 'sounds/noticeBeadToDigit.mp3',
  noticeBeadAddDigit: 'sounds/noticeBeadAddDigit.mp3',
  noticeDigitChoiceBead: 'sounds/noticeDigitChoiceBead.mp3',
  noticeMemory: 'sounds/noticeMemory.mp3',
  noticeDigitDrawBead: 'sounds/noticeDigitDrawBead.mp3',
  noticeListenDrawBead: 'sounds/noticeListenDrawBead.mp3',
  noticeFormsDrawBead: 'sounds/noticeFormsDrawBead.mp3',
  noticeMatch: 'sounds/noticeMatch.mp3',
  noticeDoubleCal: 'sounds/noticeDoubleCal.mp3',
  noticeListenPluckBead: 'sounds/noticeListenPluckBead.mp3',
  noticeListenBeadToDigit: 'sounds/noticeListenBeadToDigit.mp3',

  thunder: 'sounds/game/lightning.mp3',
  bgm: 'sounds/game/bgm.mp3',
  boom: 'sounds/game/boom.mp3',
  fire: 'sounds/game/fire.mp3',
  fire2: 'sounds/game/fire2.mp3',
  fireboom: 'sounds/game/fireboom.mp3',
  hit: 'sounds/game/hit.mp3',
  hit2: 'sounds/game/hit2.mp3',
  hit3: 'sounds/game/hit3.mp3',
  iceball: 'sounds/game/iceball.mp3',
  icemagic: 'sounds/game/icemagic.mp3',
  shoot: 'sounds/game/shoot.mp3',
  shoot2: 'sounds/game/shoot2.mp3',
  store: 'sounds/game/store.mp3',
  storehit: 'sounds/game/storehit.mp3',
} as const

export type SoundKey = keyof typeof origin

/** The page's folder; a developer's page finds its files without. */
export const staticPath = isDebug || !globalThis.location ? '' : new URL('.', document.baseURI).href

/** The name under which a sound was built last. A built page has one sound for both countdowns. */
function builtName(key: SoundKey): string {
  return isDebug ? origin[key] : loader.mapped(origin[key === 'countdown2' ? 'countdown' : key])
}

/** Where to load a sound from. */
export const soundAddress = (key: SoundKey): string => staticPath + builtName(key)

const pictures = [
  'res/atlas/template/keyboard/img.atlas',
  'template/keyboard/img/keyboard-btn-1.png',
  'template/keyboard/img/keyboard-input.png',
  'img/cell_bottom_border.png',
  'img/table_top_border.png',
  'res/atlas/comp.atlas',
  'res/atlas/img.atlas',
  'res/atlas/anis/fairyHappy.atlas',
  'res/atlas/anis/fairySad.atlas',
  'anis/answerBox/robot-right.png',
  'anis/answerBox/robot-wrong.png',
  'res/atlas/anis/wave.atlas',
  'res/atlas/anis/tornado.atlas',
  'res/atlas/img/classpk.atlas',
]

/** All but those of the duel games, and a few that are seldom heard. */
const earlySounds = Object.values(origin).filter(
  path => !/game\/|_btn|_any|noticeListenBeadToDigit/.test(path),
)

const latePictures = [
  'img/bg_border.png',
  'img/keyboard3-bg.png',
  'img/keyboard3-input.png',
  'img/room-bg.png',
  'img/battle-icon.png',
  'img/lighthouse.png',
  'img/bg_aitest2.jpg',
  'img/img-title.png',
  'img/btnStart.png',
  'img/rank-bg.png',
  'img/bar_sprite.png',
  'img/bar_robot.png',
]

const duels = {
  castle: [
    'img/game/castle/cave-01.png',
    'img/game/castle/cave-02.png',
    'img/game/castle/bg.jpg',
    'img/game/castle/bg-2.jpg',
    'img/game/castle/cityWall.png',
    'res/atlas/img/game/castle.atlas',
    'res/atlas/img/game/common.atlas',
    'img/game/castle/wall-blood.png',
    'img/game/castle/wall-blood_bar.png',
    ...['taoist', 'IceMage', 'fireMage', 'traveler', 'cannon', 'windElf', 'thrower'].map(
      role => `res/atlas/img/game/role/${role}.atlas`,
    ),
    ...['dcr', 'food1', 'food2', 'food3', 'food4', 'food5'].map(
      monster => `res/atlas/img/game/enemy/${monster}.atlas`,
    ),
  ],
  relay: [
    'img/bg-3.jpg',
    'img/finishing-line.jpg',
    'res/atlas/img/game/common.atlas',
    'res/atlas/img/game/relay.atlas',
  ],
}

export type Duel = keyof typeof duels

/** The page's files. */
export const Resource = {
  origin,
  get sounds(): Readonly<Record<SoundKey, string>> {
    const keys = Object.keys(origin) as SoundKey[]
    return Object.fromEntries(keys.map(key => [key, builtName(key)])) as Record<SoundKey, string>
  },

  /** What the page has when it tells its host that it is loaded. */
  all: [...pictures, ...earlySounds],
  initialize(): void {
    Resource.all.push(...latePictures.filter(path => !Resource.all.includes(path)))
  },

  Castle: duels.castle,
  Relay: duels.relay,
  hasLoaded: { relay: false, castle: false },
}

/** The large sheets are asked for beside the lists of what is on them, so that neither waits for the other. */
const sheets = [
  'comp',
  'img',
  'img1',
  'img2',
  'img3',
  'img/classpk',
  'template/keyboard/img',
  'anis/fairyHappy',
  'anis/fairySad',
  'anis/wave',
]

/** A built page never plays its second countdown. */
export const preloadList = (): string[] => [
  ...sheets.map(name => `res/atlas/${name}.png`),
  ...Resource.all.filter(path => isDebug || path !== origin.countdown2),
]

/** The pictures of a duel game. Asked for again, only those load that a bad line has cost. */
export async function loadDuel(duel: Duel): Promise<void> {
  await loader.load(duels[duel])
  Resource.hasLoaded[duel] = true
}
