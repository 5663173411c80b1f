let travel: Promise<unknown> = Promise.resolve()

/** A board is on its way to what somebody asked to see. */
export function noteTravel(travels: Promise<unknown>): void {
  travel = travels
}

/** What only makes room on a board waits for this, since it would end the travel halfway. */
export async function travelEnded(): Promise<void> {
  let waitedFor
  // A later wish ends the travel before it.
  while (waitedFor !== travel) {
    waitedFor = travel
    await waitedFor
  }
}
