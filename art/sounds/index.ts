/*
 * Builds one flat list of recipes, pairing each output path with an async function that yields the
 * MP3 bytes. Building the list synthesises nothing; the work starts when a recipe's `make` is
 * called. Effects and spoken words go through `effect`, which trims, levels and encodes them as
 * one channel. Music goes through `music`, which changes only the gain and keeps the channels the
 * tune returns.
 */
import { levelled, loudness, trimmed } from '../../service/speech/loudness.ts'
import type { Recipe } from '../recipe.ts'
import * as effects from './effects.ts'
import { mp3, rate, smallMp3 } from './mp3.ts'
import { hop, lagoon, march, shortMarch, stroll } from './music.ts'
import { type Sound, silence } from './synth.ts'
import { told, word } from './voice.ts'
import { announcements, beadWords, classroomAnnouncements, contestAnnouncements } from './words.ts'

/**
 * Both folders end in a slash because paths are joined without a separator; an empty folder
 * therefore gives a path that starts with the file's own directory.
 */
const classroom = 'game/vorpexExam/'
const contest = 'game/kqrt/'
const both = [classroom, contest]

/** Loudness in decibels. What sounds with every touch stays in the background. */
const loud = { usual: -14, small: -18, touch: -24, game: -19 }

/**
 * Returns one recipe per folder, so callers spread the result into the list even when there is a
 * single folder.
 */
function effect(
  folders: string[],
  file: string,
  make: () => Sound | Promise<Sound>,
  level = loud.usual,
): Recipe[] {
  // Awaiting `make` lets synthesised and spoken sounds share this path. The function is shared by
  // the recipes of all folders but keeps no result, so a sound meant for two folders is made
  // twice, once for each recipe.
  const finished = async () => smallMp3(levelled(trimmed(await make(), rate, 0.004), rate, level))
  return folders.map(folder => ({ path: `${folder}${file}.mp3`, make: finished }))
}

/**
 * The table's keys become file names and its values are the text to speak, so renaming a key
 * changes the path that pages load.
 */
const words = (folders: string[], table: Record<string, string>): Recipe[] =>
  Object.entries(table).flatMap(([file, text]) => effect(folders, `sounds/${file}`, () => word(text)))

const game = (file: string, make: () => Sound): Recipe[] =>
  effect([classroom], `sounds/game/${file}`, make, loud.game)

/**
 * Writes 64 kilobits for one channel and 112 for two, so the length of the array that `make`
 * returns decides the format.
 */
function music(folder: string, file: string, make: () => Sound[], level: number): Recipe {
  return {
    path: `${folder}sounds/${file}.mp3`,
    async make() {
      const channels = make()
      // Turns a difference in decibels into a factor: from -20 to a level of -14 is 6 dB, or 10 **
      // 0.3, about 2. Only the first channel is measured and the same gain goes to both, which
      // keeps the stereo balance. The level must leave the peaks within -1 and 1, because `mp3`
      // stores 16-bit integers, which wrap around.
      const gain = 10 ** ((level - loudness(channels[0], rate)) / 20)
      return mp3(
        channels.map(channel => channel.map(sample => sample * gain)),
        channels.length === 1 ? 64 : 112,
      )
    },
  }
}

/** Loaded by the pages, played by nothing. */
const unheard = [
  'audio/pkBg',
  ...['BBTbgm', 'noticeTable', 'xsbdx', 'xhtxs'].map(file => `${contest}sounds/${file}`),
  ...['xiuxiu', ...[1, 2, 3].map(part => `scene-part-audio-${part}`)].map(file => `${contest}sounds/${file}`),
]

export const sounds: Recipe[] = [
  ...effect([''], 'audio/click', effects.beadClick, loud.touch),

  ...effect(both, 'sounds/click-2', effects.softClick, loud.touch),
  ...effect(both, 'sounds/click_btn', effects.bite, loud.touch),
  ...effect(both, 'sounds/switch', effects.woodBlock, loud.touch),
  ...effect(both, 'sounds/next', effects.turnedPage, loud.small),
  ...effect(both, 'sounds/right', effects.twoBells),
  ...effect(both, 'sounds/right2', () => told(effects.jingle('C5', 'E5', 'G5'), '答对了', 0.3)),
  ...effect(both, 'sounds/right3', () => told(effects.jingle('G4', 'C5', 'E5', 'G5'), '真棒', 0.38)),
  ...effect(both, 'sounds/right4', () => told(effects.jingle('E5', 'G5', 'C6'), '太厉害了', 0.3)),
  ...effect(both, 'sounds/right5', () => told(effects.jingle('C5', 'G5', 'E5', 'C6'), '好极了', 0.38)),
  ...effect(both, 'sounds/wrong', effects.fallingNotes),
  ...effect(both, 'sounds/wrong2', () => told(effects.jingle('C4'), '再想想', 0.3)),
  ...words(both, announcements),

  ...effect([classroom], 'sounds/countdown', effects.bigClock, loud.small),
  ...effect([classroom], 'sounds/backwards', effects.raceStart),
  ...effect([classroom], 'sounds/right_any', effects.chime),
  ...effect([classroom], 'sounds/wrong_any', () => effects.hum(0.45)),
  ...words([classroom], classroomAnnouncements),
  ...beadWords.flatMap(({ name, text, pace }) =>
    effect([classroom], `sounds/listen/${name}`, () => word(text, pace)),
  ),

  // The castle plays it at half volume.
  music(classroom, 'game/bgm', march, -17),
  ...game('fire', effects.fireball),
  ...game('fire2', effects.ringOfFire),
  ...game('fireboom', effects.burstOfFlames),
  ...game('hit', effects.staffHit),
  ...game('hit2', effects.palmStrike),
  ...game('hit3', effects.wingSlap),
  ...game('iceball', effects.brokenIce),
  ...game('icemagic', effects.frost),
  ...game('store', effects.catapult),
  ...game('shoot', effects.cannon),
  ...game('shoot2', effects.lightCannon),
  ...game('lightning', effects.thunder),
  ...game('boom', effects.explosion),
  ...game('storehit', effects.landingStone),

  music(contest, 'bg_music', stroll, -21),
  // Played at less than a third of its volume. Every contest loads it before it starts, so it is kept small.
  music(contest, 'bgm', shortMarch, -15),
  music(contest, 'findFriendBGM', lagoon, -23),
  music(contest, 'hitmoleBGM', hop, -22),
  ...effect([contest], 'sounds/laugh', effects.giggle, loud.game),
  ...effect([contest], 'sounds/cry', effects.sob, loud.game),
  ...effect([contest], 'sounds/wrong3', effects.thump, loud.small),
  ...effect([contest], 'sounds/click', effects.glassTap, loud.touch),
  ...effect([contest], 'sounds/click_keyboard', effects.doubleTick, loud.touch),
  ...effect([contest], 'sounds/selectWarning', effects.doubleHum),
  ...effect([contest], 'sounds/right-audio-1', effects.pluck, loud.small),
  ...effect([contest], 'sounds/wrong-audio-1', effects.dullKnock, loud.small),
  ...effect([contest], 'fui/common_d5wy4u', effects.twoBells),
  ...effect([contest], 'fui/common_d5wy4v', () => effects.hum(0.45)),
  ...effect([contest], 'fui/schulteGame_mm4l87', effects.pluck, loud.small),
  ...effect([contest], 'fui/schulteGame_mm4l88', effects.dullKnock, loud.small),
  ...words([contest], contestAnnouncements),
  ...unheard.map(path => ({
    path: `${path}.mp3`,
    // Silence has no high tones, so `smallMp3` takes its half-rate branch. It skips `effect`, as
    // there is nothing to trim or level.
    make: async () => smallMp3(silence(0.1)),
  })),
]
