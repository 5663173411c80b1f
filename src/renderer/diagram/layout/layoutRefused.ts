type Reason = 'cancelled' | 'tooLarge'

/** A layout that was not made: the person stopped it, or there are more cards than it takes. */
export class LayoutRefused extends Error {
  readonly reason: Reason
  readonly count: number
  readonly limit: number

  constructor(reason: Reason, { count, limit } = { count: 0, limit: 0 }) {
    super(
      reason === 'cancelled' ? 'The layout was cancelled.' : `${count} cards, and a layout takes ${limit}.`,
    )
    this.reason = reason
    this.count = count
    this.limit = limit
  }
}

export function isLayoutRefusal(error: unknown, reason: Reason): error is LayoutRefused {
  return error instanceof LayoutRefused && error.reason === reason
}
