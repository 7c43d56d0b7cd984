/*
 * Times how long the contest page takes to report "loaded" once its files are cached, and holds
 * the median of several visits against a limit.
 */
import { type Device, withDevice } from './device.ts'
import { report } from './report.ts'

const longestStart = 1500
const visits = 5

/** Runs in every new page: the shell notes when, in its frame's own time, it hears "loaded". */
function noteLoaded(): void {
  addEventListener('message', ({ data, source }) => {
    if (data?.method === 'loaded') Reflect.set(window, 'loadedAfter', (source as Window).performance.now())
  })
}

async function visit({ page }: Device): Promise<number> {
  await page.goto('./#/game/exam/?demokey=p-150-146-0&matchId=300')
  const time = await (await page.waitForFunction<number>('window.loadedAfter')).jsonValue()
  // Addresses that differ only after the # load nothing, so without this detour the next visit
  // would find the old `loadedAfter`.
  await page.goto('./blank.html')
  return time
}

export async function run(): Promise<void> {
  await withDevice(1, {}, async device => {
    await device.page.addInitScript(noteLoaded)
    await visit(device)
    const times: number[] = []
    for (let i = 0; i < visits; i++) times.push(await visit(device))
    // The third of five sorted times; another number of `visits` needs another place.
    const [, , median] = times.sort((a, b) => a - b)
    console.log('Contest page, files cached:')
    report(median <= longestStart, `${median.toFixed(0)} ms from its address to "loaded"`)
  })
}
