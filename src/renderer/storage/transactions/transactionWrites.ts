/*
 * Records a transaction's writes twice: as a list in the order they were made, for landing, and
 * folded per shelf into the latest state of each key, for reading. `over` and `range` lay that
 * folded state over what the store holds, so a read sees the writes before they land. Every write
 * must go into both records, or what a work reads would differ from what lands.
 */
import { type Entry, type KeySpan, type ReadRange, isEmptySpan, spanHolds } from './transactionalStore.ts'

/**
 * A put has a `value` property even when it puts undefined, so it is told from a delete by the
 * property being there, not by its content.
 */
export type TransactionWrite =
  | { readonly shelf: string; readonly key: string; readonly value: unknown }
  | { readonly shelf: string; readonly key: string }
  | { readonly shelf: string; readonly span: KeySpan }

/** What a transaction has written and nobody else may see yet: its own reads go through it. */
export class TransactionWrites {
  readonly #inOrder: TransactionWrite[] = []
  readonly #shelves = new Map<string, ShelfWrites>()

  get inOrder(): readonly TransactionWrite[] {
    return this.#inOrder
  }

  put(shelf: string, key: string, given: unknown): void {
    // Copied once here, so later changes to the caller's object do not land; reads copy again, so
    // changing an answer does not either.
    const value = structuredClone(given)
    this.#inOrder.push({ shelf, key, value })
    this.#of(shelf).keys.set(key, { value })
  }

  delete(shelf: string, key: string): void {
    this.#inOrder.push({ shelf, key })
    this.#of(shelf).keys.set(key, GONE)
  }

  deleteRange(shelf: string, span: KeySpan): void {
    if (isEmptySpan(span)) return
    this.#inOrder.push({ shelf, span })
    const { keys, spans } = this.#of(shelf)
    // Keys written earlier are marked gone one by one, because `keys` is asked before `spans` and
    // would otherwise still show their old values.
    for (const key of keys.keys()) if (spanHolds(span, key)) keys.set(key, GONE)
    spans.push(span)
  }

  /** The value under a key, given what the store holds there. */
  over(shelf: string, key: string, stored: unknown): unknown {
    const written = this.#writtenAt(shelf, key)
    if (!written) return stored
    return written === GONE ? undefined : structuredClone(written.value)
  }

  /** The entries of a range, given a way to read those that the store holds. */
  async range(
    shelf: string,
    range: ReadRange,
    read: (range: ReadRange) => Promise<readonly Entry[]>,
  ): Promise<readonly Entry[]> {
    if (isEmptySpan(range) || range.limit === 0) return []

    const { keys, spans } = this.#of(shelf)
    const inside = [...keys].filter(([key]) => spanHolds(range, key))
    const isCut = spans.some((span) => overlap(span, range))
    if (inside.length === 0 && !isCut) return read(range)

    const { limit, ...unlimited } = range
    const gone = inside.filter(([, written]) => written === GONE).length
    // Each single deletion can hide one stored row, so that many more are read: with a, b, c, d
    // stored, b deleted and a limit of 2, three are read and a, c remain. How many rows a deleted
    // span hides is unknown, so then the limit is left to `arranged`.
    const stored = await read(isCut || limit === undefined ? unlimited : { ...range, limit: limit + gone })

    const entries = new Map(stored.map(({ key, value }) => [key, value]))
    for (const key of entries.keys()) if (this.#writtenAt(shelf, key) === GONE) entries.delete(key)
    for (const [key, written] of inside)
      if (written !== GONE) entries.set(key, structuredClone(written.value))
    return arranged(entries, range)
  }

  #writtenAt(shelf: string, key: string): Written | undefined {
    const { keys, spans } = this.#of(shelf)
    return keys.get(key) ?? (spans.some((span) => spanHolds(span, key)) ? GONE : undefined)
  }

  #of(shelf: string): ShelfWrites {
    const known = this.#shelves.get(shelf)
    if (known) return known
    const writes: ShelfWrites = { keys: new Map(), spans: [] }
    this.#shelves.set(shelf, writes)
    return writes
  }
}

interface Written {
  readonly value: unknown
}

/**
 * Compared by identity: a put of undefined makes another object and so is not taken for a
 * deletion.
 */
const GONE: Written = { value: undefined }

/** A key written after its range was deleted stands in `keys`, which is asked first. */
interface ShelfWrites {
  readonly keys: Map<string, Written>
  readonly spans: KeySpan[]
}

/** Entries in the order and number that a range asks for. */
export function arranged(entries: Iterable<readonly [string, unknown]>, { reverse, limit }: ReadRange) {
  const sorted = [...entries].sort(([one], [other]) => (one < other ? -1 : 1))
  // Turned round before the cut, so that a limit counts from the highest key.
  if (reverse) sorted.reverse()
  return sorted.slice(0, limit).map(([key, value]) => ({ key, value }))
}

/**
 * Spans that only touch do not overlap, since `below` is exclusive: a to c and c to e share no
 * key. Both spans must be non-empty, which the callers have checked.
 */
function overlap(one: KeySpan, other: KeySpan): boolean {
  return startsBeforeEnd(one, other) && startsBeforeEnd(other, one)
}

function startsBeforeEnd({ from }: KeySpan, { below }: KeySpan): boolean {
  return from === undefined || below === undefined || from < below
}
