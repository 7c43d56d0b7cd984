/** The layouts of the duel games; each game enters its own when its code has come. */
export const pkgames: Record<string, unknown> = {}
