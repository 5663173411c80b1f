/**
 * A copy is as good as the connection on which the server would have told of a change. Each connection has a number;
 * what bears another one has to be asked for again.
 */
export interface Vouching {
  /** What a question is sent under. */
  mark(): Mark
  /** What to put on an answer: the current connection, if nothing has come between. */
  stamp(mark: Mark, isStill?: boolean): number
  isVouched(stamp: number): boolean
  /** How many times the tree has moved, and how often changes of the index could not be followed. */
  readonly moved: { tree: number; index: number }
  connected(isUp: boolean): void
}

export interface Mark {
  readonly connection: number
  readonly tree: number
  readonly index: number
}

/** Vouched for by no connection. */
export const UNVOUCHED = 0

export function vouching(): Vouching {
  const moved = { tree: 0, index: 0 }
  let connections = 0
  let current = UNVOUCHED
  return {
    moved,
    mark: () => ({ connection: current, ...moved }),
    stamp: ({ connection }, isStill = true) => (isStill && connection === current ? current : UNVOUCHED),
    isVouched: (stamp) => stamp !== UNVOUCHED && stamp === current,
    connected(isUp) {
      moved.index += 1
      if (isUp) connections += 1
      current = isUp ? connections : UNVOUCHED
    },
  }
}
