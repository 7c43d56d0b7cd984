const capitals = '零壹贰叁肆伍陆柒捌玖'

/** Two to four digits to type, asked for in the capital numerals that a child doesn't read yet. */
export function drawChallenge(randomInt: (min: number, max: number) => number): {
  chineseNum: string
  ansNum: string
} {
  let answer = ''
  while (answer.length < 1 + randomInt(1, 3)) answer += randomInt(0, 9)
  return { chineseNum: [...answer].map(digit => capitals[Number(digit)]).join(''), ansNum: answer }
}
