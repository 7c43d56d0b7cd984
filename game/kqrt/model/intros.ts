import type { SoundKey } from '../Resource.ts'
import { modeTitle, type TemplateId } from './templates.ts'

/** The voice that announces each mode. One that has none yet is announced by its title alone. */
const voices: Readonly<Partial<Record<TemplateId, SoundKey>>> = {
  reactionCount: 'fys',
  clearScreen: 'qps',
  watchPK: 'noticeWatch',
  defendCastle: 'bwcb',
  hitmole: 'zxdds',
  findFriend: 'xsxxl',
  pk: 'pktzs',
  link: 'xstz',
  ski: 'xstz',
  bigStomachKing: 'xstz',
  table: 'qwxs',
  watch: 'noticeWatch',
  watchBead: 'noticeWatchBead',
  listen: 'noticeListen',
  listenBead: 'noticeListenBead',
  light: 'noticeLight',
  beadToDigit: 'noticeBeadToDigit',
  beadAddDigit: 'noticeBeadAddDigit',
  digitChoiceBead: 'noticeDigitChoiceBead',
  memory: 'noticeMemory',
  digitDrawBead: 'noticeDigitDrawBead',
  listenDrawBead: 'noticeListenDrawBead',
  formsDrawBead: 'noticeFormsDrawBead',
  match: 'noticeMatch',
  doubleCal: 'noticeDoubleCal',
  listenPluckBead: 'noticeListenPluckBead',
  gameSchulte: 'partAudio_set',
  '24point': 'partAudio_24dxs',
  alphabetMemory: 'partAudio_zmmj',
  findLollipop: 'partAudio_xzbbt',
  beadDigitConnect: 'partAudio_szllk',
  sudoku: 'partAudio_sd',
}

/** All recordings of intros; two of them belong to no mode yet. */
export const introSounds: readonly SoundKey[] = [...new Set(Object.values(voices)), 'xsbdx', 'xhtxs']

export function introOf(id: string): { title: string; sound?: SoundKey } {
  // The voice has its own word for this game.
  const title = id === 'defendCastle' ? '守卫城堡' : modeTitle(id)
  return { title, sound: Object.hasOwn(voices, id) ? voices[id as TemplateId] : undefined }
}
