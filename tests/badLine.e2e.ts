import { parseJson } from '#common/read'
import { readQuestionBlocks } from '#common/wire/questions'
import { readResults, readRoomDetail } from '#common/wire/room'
import { answerAsClassmate } from './classmate.ts'
import { DrawnPage } from './drawnPage.ts'
import { expect, roomDetail, signedIn, test } from './fixture.ts'

const roomId = 1001

// A pace of its own gives this file a service of its own, whose round nobody else has played.
test.use({ viewport: { width: 640, height: 360 }, pace: { gather: 400, thinking: 3_600_000 } })

test('a line that goes silent costs neither an answer nor a question', async ({ page, site }) => {
  test.slow()
  const lines: { isSilent: boolean }[] = []
  await page.routeWebSocket(/socket\/msg/, near => {
    const far = near.connectToServer()
    const line = { isSilent: false }
    lines.push(line)
    near.onMessage(text => line.isSilent || far.send(text))
    far.onMessage(text => line.isSilent || near.send(text))
  })
  const screen = new DrawnPage(page)
  await signedIn(page, site)
  await page.goto(`./#/game/exam/?roomId=${roomId}`)
  await screen.tap('准备')
  await screen.find('看心算(1/15)')

  const room = async () => {
    const { questions, pkRoundPlayerVOList } = readRoomDetail(await roomDetail(page, site, roomId))
    const own = pkRoundPlayerVOList.find(({ uuserId }) => uuserId === 2001)
    return {
      answered: readResults(own?.results ?? '').map(({ i }) => i),
      asked: readQuestionBlocks(parseJson(questions)).flatMap(block => block.questions.map(({ q }) => q)),
    }
  }
  const atStart = (await room()).asked.length
  for (const line of lines) line.isSilent = true
  // When a classmate runs short of questions, everybody gets more.
  await answerAsClassmate(page, site, roomId, atStart - 1)
  await expect.poll(async () => (await room()).asked.length).toBeGreaterThan(atStart)

  await screen.tap('7')
  await screen.seeAfter(() => screen.tap('确定'), '链接断开，正在尝试第1次重连...')
  await expect.poll(async () => (await room()).answered, { timeout: 50_000 }).toEqual([0])
  const asked = await (await screen.frame()).evaluate('Lib.page.exam.questions.map(({ q }) => q)')
  // A wrong answer may have put its question in once more.
  expect(asked).toEqual(expect.arrayContaining((await room()).asked))
})
