import { castle } from '#common/castle/catalogue'

/** The catalogues of the duel games; only the castle has one. */
export const PKgames = [castle] as const
