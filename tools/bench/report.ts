/** Prints a figure; one beyond its limit makes the command fail. */
export function report(isGood: boolean, line: string): void {
  if (!isGood) process.exitCode = 1
  console.log(`${isGood ? '  ok  ' : '  TOO MUCH  '}${line}`)
}
