import { type OneByOne, oneByOne } from '#shared/oneByOne.ts'

import { pageServices } from '../../heldSteps/openPages.ts'

const LOCK_PREFIX = 'tolmar.folder:'

/** Pages in other windows write to folders of this name too, and would each read what the other has half written. */
export function turnsFor(name: string, locks = pageServices().locks): OneByOne {
  const inTurn = oneByOne()
  return (work) => inTurn(() => alone(work))

  async function alone<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    let working: Promise<Answer> | undefined
    const begin = () => (working = work())
    await locks?.request(`${LOCK_PREFIX}${name}`, begin).catch(() => undefined)
    // Some pages are refused every lock.
    return working ?? begin()
  }
}
