/*
 * Builds one scene for each skill of each role from the role sheets, another for its answers, and
 * adds a few group scenes. All of them go through scene(), which imports the stage code late and
 * hands it to a callback.
 */
import { roleSheets } from '../../game/vorpexExam/Games/Roles/sheets/index.ts'
import { after, type Entry, group } from '../entry.ts'
import { classroomScene } from '../hosts/classroom.ts'

type Scenes = typeof import('./rolesScenes.ts')

const scene = (title: string, settle: number, play: (scenes: Scenes) => unknown): Entry =>
  after(
    settle,
    classroomScene(title, async () => {
      const scenes = await import('./rolesScenes.ts')
      // The figures must be loaded before a scene places them.
      await scenes.loaded
      await play(scenes)
    }),
  )

/**
 * Matched to the role sheets by position. A sheet added or moved there needs the same here, or its
 * keys change or begin with 'undefined'.
 */
const names = ['thrower', 'cannon', 'traveler', 'taoist', 'iceMage', 'windElf', 'fireMage']

/**
 * A first sheet with two skills yields thrower1, thrower2 and throwerAnswers.
 */
const ofRoles = roleSheets.flatMap(({ roleId, roleName, skills }, index) => [
  ...skills.map(({ name }, skill) => [
    `${names[index]}${skill + 1}`,
    scene(`${roleName}: ${name}`, 600, ({ showSkill }) => showSkill(roleId, skill)),
  ]),
  [
    `${names[index]}Answers`,
    scene(`${roleName}: answer right or wrong`, 300, ({ playRole }) => playRole(roleId)),
  ],
])

export default group('Castle: roles and skills', {
  ...Object.fromEntries(ofRoles),
  wrong: scene('All roles after a wrong answer', 350, ({ showWrong }) => showWrong()),
  skillInfo: scene('The skill bar explains its longest skill', 300, ({ showSkillInfo }) => showSkillInfo()),
  breakdowns: scene('Not played: the machines break down', 250, ({ showBreakdowns }) => showBreakdowns()),
  battle: scene('20 roles against 60 monsters', 2500, ({ showBattle }) => showBattle()),
  earlierGiant: scene('Not offered: the priest with clones and giant form', 1300, ({ showEarlierGiant }) =>
    showEarlierGiant(),
  ),
  earlierBolts: scene('Not offered: the priest with drawn bolts', 700, ({ showEarlierBolts }) =>
    showEarlierBolts(),
  ),
})
