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

/** More cards do not fit on a board, and keep a layout busy for many seconds. */
export const MAX_TIDY_NODES = 600

export function refuseTooMany(count: number): void {
  if (count > MAX_TIDY_NODES) throw new LayoutRefused('tooLarge', { count, limit: MAX_TIDY_NODES })
}

export function isLayoutRefusal(error: unknown, reason: Reason): error is LayoutRefused {
  return error instanceof LayoutRefused && error.reason === reason
}
