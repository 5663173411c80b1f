import { pageServices } from '../../heldSteps/openPages.ts'

const LOCK_PREFIX = 'tolmar.folder:'

/** Has the writes to a folder follow one another, whether the one before landed or failed. */
export type Turns = <Answer>(work: () => Promise<Answer>) => Promise<Answer>

/** Pages in other windows write to folders of this name too, and would each read what the other has half written. */
export function turnsFor(name: string, locks = pageServices().locks): Turns {
  let last: Promise<unknown> = Promise.resolve()
  return (work) => {
    const turn = last.then(() => alone(work))
    last = turn.catch(() => {})
    return turn
  }

  async function alone<Answer>(work: () => Promise<Answer>): Promise<Answer> {
    let working: Promise<Answer> | undefined
    const begin = () => (working = work())
    await locks?.request(`${LOCK_PREFIX}${name}`, begin).catch(() => undefined)
    // Some pages are refused every lock.
    return working ?? begin()
  }
}
