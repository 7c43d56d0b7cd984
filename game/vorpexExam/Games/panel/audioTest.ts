/*
 * Measures how long synthesised speech clips last, for each pairing of speed and sample text, and
 * logs the results as one tab-separated table. Clips are requested and loaded one after another,
 * and a failed one becomes a row with its message instead of ending the run.
 */
import { log } from '#common/log'
import { Sound } from '#stage/sound'
import { SApi } from '../../SApi/SApi.ts'

const speeds = { 特快: 'x-fast', 快: 'fast', 中: 'medium', 慢: 'slow' }
const texts = ['1,11', '11,111', '111,1111', '1111,11111']
const patience = 10_000

/** In seconds. */
export function getAudioDuration(url: string): Promise<number> {
  const sound = new Sound({ src: [url] })
  let timer: ReturnType<typeof setTimeout>
  return new Promise<number>((done, fail) => {
    // The first outcome settles the promise; later calls of done or fail have no effect.
    timer = setTimeout(() => fail(new Error('音频加载超时')), patience)
    sound.once('load', () => done(sound.duration || 0))
    sound.once('loaderror', reason => fail(new Error(`音频加载失败: ${reason}`)))
    // A sound that is loaded by now may not fire its load event again.
    if (sound.state() === 'loaded') done(sound.duration || 0)
  }).finally(() => {
    // Runs after success and failure alike, so neither timer nor sound is left behind.
    clearTimeout(timer)
    sound.off().unload()
  })
}

async function measure(text_put: string, spd: string): Promise<number> {
  const addresses = await SApi.onlineTts({ text_put, ver: '2.0', notUnit: 'F', spd })
  if (!addresses) throw new Error('音频URL为空')
  // The reply may hold several addresses joined by "|"; only the first that isn't blank is
  // measured.
  const first = addresses.split('|').find(address => address.trim())
  if (!first) throw new Error('没有有效的音频URL')
  const duration = await getAudioDuration(first)
  await new Promise(done => setTimeout(done, 100))
  return duration
}

/** Logs how long the speech service's clips are at each speed. */
export async function testAudio(): Promise<void> {
  const rows: string[] = []
  for (const [name, speed] of Object.entries(speeds)) {
    for (const text of texts) {
      const outcome = await measure(text, speed).then(
        duration => [duration ? duration.toFixed(2) : '-', '-'],
        failure => ['-', failure instanceof Error ? failure.message : String(failure)],
      )
      rows.push([name, text, ...outcome].join('\t'))
    }
  }
  log.info(`[GameAction testAudio]\n${rows.join('\n')}`)
}
