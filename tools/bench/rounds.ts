import { order } from '../../tests/site.ts'
import { type Device, withDevice } from './device.ts'
import { countObjects, frameContext } from './memory.ts'
import { report } from './report.ts'

const rounds = 50
/** Share of the objects there were: pools still fill up a little after the second round. */
const mostKept = 0.05

/** One round with a right or wrong answer, from the waiting room to the next one. */
async function play({ page, screen, site }: Device): Promise<void> {
  await screen.tap('准备')
  await screen.find('看心算(1/15)')
  await screen.tap('7')
  await screen.tap('确定')
  await screen.find('看心算(2/15)')
  await order(page, site, 'round', { roomId: '1001', action: 'end' })
  await screen.find('排行榜')
  await screen.tap('确定')
  await screen.find('准备')
}

/** Rounds on one page leave memory where the second one left it. */
export const run = () =>
  withDevice(24, { gather: 100, ready: 0, warning: 0, pause: 0, thinking: 1000 }, async device => {
    const { page } = device
    await page.goto('./#/game/exam/?roomId=1001')
    for (let i = 0; i < 2; i++) await play(device)
    const session = await page.context().newCDPSession(page)
    const context = await frameContext(session)
    const before = await countObjects(session, context)
    for (let i = 2; i < rounds; i++) await play(device)
    const kept = (await countObjects(session, context)) - before
    console.log(`${rounds} rounds on one page:`)
    report(kept <= before * mostKept, `${kept} objects more than the ${before} after the second round`)
  })
