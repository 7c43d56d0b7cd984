/** A request that is answered with a reason and changes nothing. */
export class Refused extends Error {
  constructor(
    reason: string,
    readonly err = 2,
  ) {
    super(reason)
  }
}
