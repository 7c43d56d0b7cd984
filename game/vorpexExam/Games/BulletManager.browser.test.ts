/*
 * Flies thrown, straight and piercing shots with a fresh manager and scene for each test. Some
 * tests let time pass and leave the frames to the manager's own loop; others call `updateBullets`
 * with a number of seconds, to cover a long way in one step.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { Sprite, stage } from '#stage'
import { BulletManager } from './BulletManager.ts'
import { useDuelStage } from './testing.ts'

const { pass } = useDuelStage()
const config = (type: string, speed = 500) => ({ type, speed, imageUrl: '' })

let manager: BulletManager
beforeEach(() => {
  manager = new BulletManager(stage.addChild(new Sprite()))
})

test('a throw too far for 30° starts high up, lands on its target in time, and ends the loop', async () => {
  const landings: number[][] = []
  const stone: Sprite | null = manager.createProjectileBullet(
    { ...config('projectile'), scale: 2 },
    0,
    600,
    1000,
    600,
    () => landings.push([stone?.x ?? 0, stone?.y ?? 0]),
  )
  // The height counts upwards, so a start 1023 above the ground at y 600 is drawn at -423.
  expect([Math.round(stone?.y ?? 0), stone?.scaleX]).toEqual([600 - 1023, 2])
  // 1000 pixels at 500 a second take 2 seconds: still flying after 1900 ms, down by 2200.
  await pass(1900)
  expect(landings).toEqual([])
  await pass(300)
  expect([landings, manager.gameBox.children, manager.updateTimer]).toEqual([[[1000, 600]], [], undefined])
})

test('a shot at its own start is refused', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {})
  expect([
    manager.createProjectileBullet(config('projectile'), 5, 5, 5, 5),
    manager.createStraightBullet3D(config('straight'), 5, 5, 9, 5, 5, 9),
    manager.createThroughBullet(config('through'), 5, 5, 9, 5, 5, 9),
  ]).toEqual([null, null, null])
  expect([manager.gameBox.children, warn.mock.calls.length]).toEqual([[], 3])
  warn.mockRestore()
})

test('a piercing shot calls every ten pixels, past its target, until its range is spent', async () => {
  const passed: unknown[] = []
  manager.createThroughBullet({ ...config('through', 100), maxDistance: 40 }, 0, 0, 0, 15, 0, 0, bullet =>
    passed.push(Math.round(bullet?.currentX ?? 0)),
  )
  await pass(1000)
  // At 40 pixels the range is spent, and the shot is removed before a fourth call.
  expect([passed, manager.bullets]).toEqual([[10, 20, 30], []])
})

test('a shot that is taken out of the scene never lands, and one whose landing fails lands once', async () => {
  const landed = vi.fn(() => {
    throw new Error('The landing fails')
  })
  manager.createStraightBullet3D(config('straight'), 0, 0, 0, 50, 0, 0, landed)?.removeSelf()
  manager.createStraightBullet3D(config('straight'), 0, 0, 0, 50, 0, 0, landed)
  // The step of 500 pixels exceeds the way of 50. The later shot is updated first and throws, so
  // the one without a parent stays in the list until the next frame clears it away.
  expect(() => manager.updateBullets(1)).toThrow('The landing fails')
  await pass(500)
  expect([landed.mock.calls.length, manager.bullets]).toEqual([1, []])
})

test('a piercing shot strikes on beyond the screen, and shows in its place when the scene follows it', () => {
  const struck = vi.fn()
  const shot = manager.createThroughBullet(config('through', 1000), 0, 500, 0, 10, 500, 0, struck)
  manager.updateBullets(4)
  // One update calls back at most once, even after 4000 pixels.
  expect([shot?.visible, struck.mock.calls.length]).toEqual([false, 1])
  manager.gameBox.x = -4000
  // The sight is worked out anew in each update, so the moved scene counts at once: x 4500 now
  // lies at 500 on the stage.
  manager.updateBullets(0.5)
  expect([shot?.visible, shot?.x, shot?.y]).toEqual([true, 4500, 500])
  manager.clear()
})
