/** A lane takes its next fish only after so many milliseconds. */
const cooling = 5000
const highestLane = 7

/** The first free lane on the way from `start`, in growing steps; it may miss one. `entered`: when each took a fish. */
export function freeLane(entered: readonly number[], start: number, now: number): number | undefined {
  let lane = start
  for (const step of entered.keys()) {
    lane = lane + step > highestLane ? 0 : lane + step
    if (lane < entered.length && now - entered[lane] > cooling) return lane
  }
  return undefined
}
