/*
 * Maps each sound's key to its path and lists what is to be loaded. `origin` holds the plain paths
 * and gives `SoundKey` its members, so a key added there also gets its getter in `sounds`. A read
 * through `sounds` gives the plain path in debug mode and otherwise asks the loader for the mapped
 * one. The exam sounds stand in a table of their own because they go into both `origin` and `all`;
 * the other sounds of `origin` are not taken over into `all`.
 */
import { type Asset, loader } from '#stage'
import { isDebug } from './state/runEnv.ts'

/**
 * Each key becomes its own file name: 'right2' gives { right2: 'sounds/right2.mp3' }. The cast
 * keeps the literal keys, which `Object.fromEntries` would lose; without it `SoundKey` would no
 * longer catch a misspelt key.
 */
const named = <const Key extends string>(...keys: Key[]) =>
  Object.fromEntries(keys.map(key => [key, `sounds/${key}.mp3`])) as Record<Key, string>

/** The sounds of every exam; they are loaded before it starts. */
const examSounds = {
  click: 'sounds/click-2.mp3',
  ...named(
    'switch',
    'right',
    'right2',
    'right3',
    'right4',
    'right5',
    'wrong',
    'wrong2',
    'next',
    'writeAnswer',
  ),
  ...named(
    'noticeTable',
    'noticeWatch',
    'noticeWatchBead',
    'noticeListen',
    'noticeListenBead',
    'noticeLight',
  ),
  ...named('noticeBeadToDigit', 'noticeBeadAddDigit', 'noticeDigitChoiceBead', 'noticeMemory'),
  ...named('noticeDigitDrawBead', 'noticeListenDrawBead', 'noticeFormsDrawBead', 'noticeMatch'),
  ...named('noticeDoubleCal', 'noticeListenPluckBead'),
}

/**
 * A key is spelled out where its file is called something else: `right1` is right-audio-1.mp3,
 * while `right2`, from the exam sounds, is right2.mp3. Were a key given twice, the later entry
 * would win without an error.
 */
const origin = {
  ...examSounds,
  ...named('fys', 'qps', 'xstz', 'qwxs', 'pktzs', 'zxdds', 'xsxxl', 'bwcb', 'xsbdx', 'xhtxs'),
  partAudio_set: 'sounds/part-set.mp3',
  partAudio_24dxs: 'sounds/part-24dxs.mp3',
  partAudio_sd: 'sounds/part-sd.mp3',
  partAudio_xzbbt: 'sounds/part-xzbbt.mp3',
  partAudio_szllk: 'sounds/part-szllk.mp3',
  partAudio_zmmj: 'sounds/part-zmmj.mp3',
  partAudio1: 'sounds/scene-part-audio-1.mp3',
  partAudio2: 'sounds/scene-part-audio-2.mp3',
  partAudio3: 'sounds/scene-part-audio-3.mp3',

  right1: 'sounds/right-audio-1.mp3',
  wrong1: 'sounds/wrong-audio-1.mp3',
  ...named('xiuxiu', 'wrong3'),
  defendCastleBGM: 'sounds/bgm.mp3',
  defendCastleLaugh: 'sounds/laugh.mp3',
  defendCastleCry: 'sounds/cry.mp3',
  FindFriendBGM: 'sounds/findFriendBGM.mp3',
  HitmoleBGM: 'sounds/hitmoleBGM.mp3',
}

/**
 * Follows from the table, so a key that is removed there fails to compile wherever it is still
 * asked for.
 */
export type SoundKey = keyof typeof origin
/**
 * Read-only also at run time for `sounds`: its properties have getters and no setters, so an
 * assignment from a module throws.
 */
type SoundTable = Readonly<Record<SoundKey, string>>

/** Looked up at each use, since the page's table of versions arrives after its code. */
const sounds = Object.defineProperties(
  {},
  Object.fromEntries(
    Object.entries(origin).map(([key, path]) => [
      key,
      { enumerable: true, get: () => (isDebug ? path : loader.mapped(path)) },
    ]),
  ),
) as SoundTable

/**
 * 'template/keyboard/img' gives 'res/atlas/template/keyboard/img.atlas'.
 */
const atlases = (...names: string[]) => names.map(name => `res/atlas/${name}.atlas`)
/**
 * Only for PNG files directly or deeper under ui/: 'wait-next-ques/1' gives
 * 'ui/wait-next-ques/1.png'. A JPG, or a picture in another folder, has to be listed with its full
 * path.
 */
const pictures = (...names: string[]) => names.map(name => `ui/${name}.png`)

/**
 * Plain paths throughout. The exam sounds come from `examSounds` and not from `sounds`, whose
 * getters would otherwise run while this module loads, before the table of versions is there.
 */
const all: readonly string[] = [
  ...atlases('component/count-down', 'component/rank-panel-1', 'component/keyboard', 'component/rank-panel'),
  ...atlases('template/keyboard/img'),
  'template/keyboard/img/keyboard-input.png',
  'ui/keyboard-key-bg-del-1.png',
  'img/right.png',
  'img/wrong.png',
  ...pictures('btn-rank', 'tag-1', 'tag-2', 'tag-3', 'rank-list-bg', 'score-bg', 'score-bg-1', 'score-bg-2'),
  ...pictures(
    'honeycomb-red',
    'keyboard-key-bg-ok-1',
    'keyboard-key-bg-1',
    'honeycomb-green',
    'honeycomb-yello',
  ),
  ...pictures('table_top_border', 'cell_bottom_border', 'bg-1', 'schulte-tips', 'btn_bead', 'keyboard-icon'),
  'ui/input-txet.png',
  'ui/input-txet-1.jpg',
  ...pictures(...[1, 2, 3, 4, 5].map(frame => `wait-next-ques/${frame}`)),
  ...pictures('keyboard-key-bg', 'keyboard-key-bg-del', 'keyboard-key-bg-ok', 'team-tags'),
  ...atlases('comp', 'img', 'anis/fairyHappy', 'anis/fairySad'),
  'game24ui/bg_1.jpg',
  'game24ui/bg_2.jpg',
  'res/atlas/game24ui.atlas',
  'game24ui/bg_1.3x4.jpg',
  'BBTui/bg_0.jpg',
  'BBTui/bg_1.jpg',
  ...atlases('BBTui', 'anis/gift'),
  'sounds/BBTbgm.mp3',
  'sounds/selectWarning.mp3',
  'res/atlas/anis/btn_explode.png',
  'res/atlas/anis/btn_explode.atlas',
  'shuduUI/bg_1.jpg',
  'shuduUI/bg_2.jpg',
  'res/atlas/shuduUI.atlas',
  ...Object.values(examSounds),
]

/** The packages of the Schulte game. */
const fairyRes: readonly Exclude<Asset, string>[] = [
  { url: 'sounds/bgm.mp3', type: 'sound' },
  { url: 'sounds/click_btn.mp3', type: 'sound' },
  { url: 'res/atlas/gameui.atlas', type: 'atlas' },
  { url: 'res/atlas/gameui.png', type: 'image' },
  { url: 'res/atlas/gameui1.png', type: 'image' },
  { url: 'fui/common.atlas', type: 'bytes' },
  { url: 'fui/common_atlas0.png', type: 'image' },
  { url: 'fui/schulteGame_atlas0.png', type: 'image' },
  { url: 'fui/schulteGame_atlas0_1.png', type: 'image' },
  { url: 'fui/schulteGame_atlas0_2.png', type: 'image' },
  { url: 'fui/common_d5wy4u.mp3', type: 'sound' },
  { url: 'fui/common_d5wy4v.mp3', type: 'sound' },
  { url: 'fui/schulteGame_mm4l87.mp3', type: 'sound' },
  { url: 'fui/schulteGame_mm4l88.mp3', type: 'sound' },
  { url: 'fui/schulteGame.atlas', type: 'bytes' },
  { url: 'fui/schulteWelcome.atlas', type: 'bytes' },
  { url: 'fui/schulteWelcome_atlas0.png', type: 'image' },
  { url: 'fui/schulteGame_atlas0_3.png', type: 'image' },
]

/** The page's sounds by key, under their plain names and as they were built last, and what it loads before it starts. */
export const Resource = { origin: origin as SoundTable, sounds, all, fairyRes }
