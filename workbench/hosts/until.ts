const patience = 30_000

/** Looks again and again until something is found. */
export async function until<Found>(what: string, find: () => Found | null | undefined): Promise<Found> {
  for (const end = Date.now() + patience; Date.now() < end; ) {
    const found = find()
    if (found) return found
    await new Promise(done => setTimeout(done, 50))
  }
  throw new Error(`${what} didn't come`)
}
