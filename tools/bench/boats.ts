import { boats } from '../../service/rooms/kinds.ts'
import { slowDownProcessor, withDevice } from './device.ts'
import { frameCosts, reportFrames } from './frames.ts'

const [teams, players] = [10, 200]
const race = { kind: boats(teams, 3) }

/** Waves roll, and the boats and the ranking follow the answers of a whole school year. */
export const run = () =>
  withDevice(
    players,
    {},
    async ({ browser, page, screen }) => {
      await page.goto('./#/game/exam/?roomId=1001')
      await screen.tap('准备')
      await screen.find('img/seawave/boat.png')
      await screen.find('确定')
      await slowDownProcessor(page)
      // Until the first answers come.
      await page.waitForTimeout(3000)
      const costs = await frameCosts(browser, page, () => page.waitForTimeout(10_000))
      console.log(`${teams} boats of ${players} players, processor slowed four times:`)
      reportFrames(costs)
    },
    race,
  )
