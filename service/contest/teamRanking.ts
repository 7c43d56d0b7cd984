/*
 * Makes up a fixed team result from twelve members given in team order: a member's index alone
 * decides his team, rank and score, and the team scores are summed from these.
 */
import type { Member } from '../classroom/SchoolClass.ts'

const teams = ['晨光队', '星火队', '云杉队', '海豚队']

/** Three of each team, in the teams' order. */
export const teamMembers = [3001, 3002, 3003, 2001, 2002, 3004, 3005, 3006, 3007, 3008, 3009, 3010]

/** No page asks for it while it plays, so it is always the same. */
export function teamRanking(members: readonly Member[]) {
  const playerVOList = members.map(({ id, name, avatarUrl }, k) => {
    const team = Math.floor(k / 3)
    // Falls from 10 at index 0 to 3 at index 11; the first three get 10, 10 and 9.
    const qright = 10 - Math.floor((2 * k) / 3)
    return {
      isSelf: false,
      playerId: id,
      rank: k + 1,
      realname: name,
      avatarUrl,
      sex: '',
      qright,
      qcount: 10,
      score: 10 * qright,
      accuracy: qright / 10,
      birthday: '',
      replyId: k + 1,
      teamId: team + 1,
      teamName: teams[team],
      userId: id,
      regSchoolId: 1,
      regSchoolName: '晨光小学',
    }
  })
  // The sums are 290, 230, 170 and 110, already descending, so the index can serve as rank. The
  // fourth team gets no award name.
  const teamScoreDTOList = teams.map((teamName, k) => ({
    teamId: k + 1,
    score: playerVOList.reduce((total, player) => total + (player.teamId === k + 1 ? player.score : 0), 0),
    rank: k + 1,
    award: k + 1,
    awardName: ['一等奖', '二等奖', '三等奖'][k] ?? '',
    teamName,
  }))
  return { playerVOList, teamScoreDTOList }
}
