/*
 * Opens contests whose game is handed to `contestGuest` as a loader, together with blocks parsed
 * from compact text. `block` turns such a text into questions, and `levels` generates the numbers
 * for the link boards in the same format. The entry with the level clock also acts on its view: it
 * sets the level, starts it, fits the progress bar and runs the timer itself.
 */
import type { Block } from '../../game/kqrt/model/testing.ts'
import { after, group } from '../entry.ts'
import { contestGuest } from '../hosts/contestGuest.ts'

/** Questions written as "12,-3=9": the answer stands after the last "=". */
const block = (id: string, sums: string, setting = {}): Block => ({
  questions: sums.split(' ').map(sum => {
    // Splits only at an "=" that has nothing but digits after it, so "12,#,3=20=5" gives the
    // question "12,#,3=20" and the answer "5". A text without an answer, such as "27", answers
    // itself. A negative or decimal answer would stay inside the question.
    const [q, a = q] = sum.split(/=(?=\d+$)/)
    return { t: /[*/]/.test(q) ? 'multiply' : 'plus', q, a }
  }),
  setting: { group: id, ...setting },
})

/**
 * The import sits inside a function, so listing the entries loads no game; later calls get the
 * module that is already loaded.
 */
const games = async () => (await import('../../game/kqrt/games/hosted.ts')).hostedGames
const Ski = async () => (await games()).Ski
const Eater = async () => (await games()).BigStomachKing
const Castle = async () => (await games()).DefendCastle
const Hitmole = async () => (await games()).Hitmole
const Link = async () => (await games()).Link
const FindFriend = async () => (await games()).FindFriend

const long = '11,22,33,-44,55,-16,27,38,-49,50,61,-72,83,14,-25=188'
const sums = `12,-3,4=13 3,*4=12 8,/2,/2=2 1234,5=1239 25,17=42 ${long}`
const hearts = { lifes: [3] }

/** A level is a block of a hundred questions, of which its board takes the first. */
const levels = (count: number) =>
  block(
    'link',
    Array.from({ length: 100 * count }, (_, k) => ((k * 37 + 7) % (k < 100 ? 97 : 997)) + 1).join(' '),
  )

/**
 * `levels(3)` makes 300 questions. The first hundred numbers lie between 1 and 97, beginning 8,
 * 45, 82, and the later ones between 1 and 997.
 */
export default group('Contest: the games that need a host', {
  ski: after(2500, contestGuest('Ski', Ski, [block('ski', sums)], hearts)),
  eater: contestGuest(
    'Big stomach king',
    Eater,
    [block('bigStomachKing', '12,#,3=20=5 #,*4=24=6 30,-8,#=24=2 9,#=10=1 #,/3=9=27')],
    hearts,
  ),
  eaterBlank: contestGuest(
    'Big stomach king: group B looks for the second item',
    Eater,
    [block('bigStomachKing', '25,-7=18 12,7=19 1200,-45=1155')],
    {
      init: { groupName: 'B组' },
    },
  ),
  defend: after(4000, contestGuest('Defend the castle', Castle, [block('defendCastle', sums)], hearts)),
  defendColumn: after(
    2000,
    contestGuest('Defend the castle: in a column', Castle, [
      block('defendCastle', sums, { isHorizontal: false }),
    ]),
  ),
  moles: after(
    3000,
    contestGuest('Whack-a-mole', Hitmole, [block('hitmole', '27 5 95 123 608 4719')], hearts),
  ),
  link: contestGuest('Link: three levels', Link, [levels(3)], { practice: false }),
  linkClock: contestGuest('Link: the largest board, with a level clock of a minute', Link, [levels(4)], {
    async act(view) {
      const { stage, timers } = await import('#stage')
      view.set({ level: 7 }).start()
      const { progressBar: bar } = view
      // It ends before the exam's clock.
      bar.set({ visible: true, width: Math.min(bar.width, stage.width - bar.x - 260) })
      timers.loop(1000, view, view.onTimerLoop, [0])
    },
  }),
  friends: after(
    9000,
    contestGuest(
      'Find a friend',
      FindFriend,
      [
        block(
          'findFriend',
          '3,4=7 10,-3=7 6,*2=12 5,7=12 18,/2=9 4,5=9 8,8=16 8,8=16 20,-5=15 3,*5=15 12,-5,3=10 99,-89=10',
        ),
      ],
      { ...hearts, practice: false },
    ),
  ),
})
