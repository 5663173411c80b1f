import { STEP_STATE_KEY, stepIn } from '#renderer/shell/places/placeHistory.ts'

const EXAMPLE = 'example'

/** Which example the address of the page names. */
export function exampleInAddress(): string | undefined {
  return new URLSearchParams(location.search).get(EXAMPLE) ?? undefined
}

/** The address of the page, with another example or none. */
export function addressOfVisit(example: string | undefined, hash = location.hash): string {
  const query = new URLSearchParams(location.search)
  if (example === undefined) query.delete(EXAMPLE)
  else query.set(EXAMPLE, example)
  return location.pathname + (query.size > 0 ? `?${query}` : '') + hash
}

/** A new entry, whose number goes on from the last: the sources of one window share its history. */
export function pushVisitEntry(example: string | undefined, hash?: string): void {
  const step = (stepIn(history.state) ?? 0) + 1
  history.pushState({ [STEP_STATE_KEY]: step }, '', addressOfVisit(example, hash))
}
