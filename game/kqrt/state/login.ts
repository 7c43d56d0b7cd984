/** The player's login token, from the host's start record. */
export const login = { token: '' }
