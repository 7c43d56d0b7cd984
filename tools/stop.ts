/** Ends the program with a sentence for whoever started it. */
export function stop(sentence: string): never {
  console.error(sentence)
  process.exit(1)
}
