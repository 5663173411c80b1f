let chosenAt = -Infinity
let travel: Promise<unknown> = Promise.resolve()

/** The person has just chosen what a board shows, or gone on with something on it. */
export function noteViewChosen(): void {
  chosenAt = performance.now()
}

/** Whether showing what was asked for then would take from the person what they chose since. */
export const viewChosenSince = (time: number): boolean => chosenAt > time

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
