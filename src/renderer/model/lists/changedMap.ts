/**
 * A map with a few changes laid over it. A step of a thousand edits would otherwise copy a long list a thousand
 * times; `apply` folds the changes in once, at its end.
 */
class ChangedMap<R> implements ReadonlyMap<string, R> {
  readonly base: ReadonlyMap<string, R>
  /** A record taken away stands as undefined. */
  readonly changes: ReadonlyMap<string, R | undefined>
  readonly size: number

  constructor(base: ReadonlyMap<string, R>, changes: ReadonlyMap<string, R | undefined>) {
    this.base = base
    this.changes = changes
    let size = base.size
    for (const [id, record] of changes) size += Number(record !== undefined) - Number(base.has(id))
    this.size = size
  }

  get(id: string): R | undefined {
    return this.changes.has(id) ? this.changes.get(id) : this.base.get(id)
  }

  has(id: string): boolean {
    return this.get(id) !== undefined
  }

  forEach(each: (record: R, id: string, map: ReadonlyMap<string, R>) => void): void {
    for (const [id, record] of this) each(record, id, this)
  }

  entries() {
    return this.folded().entries()
  }

  keys() {
    return this.folded().keys()
  }

  values() {
    return this.folded().values()
  }

  [Symbol.iterator]() {
    return this.entries()
  }

  folded(): Map<string, R> {
    const map = new Map(this.base)
    for (const [id, record] of this.changes) {
      if (record === undefined) map.delete(id)
      else map.set(id, record)
    }
    return map
  }
}

/** The map with the record under the id, or without it when there is none. */
export function withRecord<R>(
  map: ReadonlyMap<string, R>,
  id: string,
  record: R | undefined,
): ReadonlyMap<string, R> {
  const { base, changes } = map instanceof ChangedMap ? (map as ChangedMap<R>) : { base: map, changes: [] }
  const changed = new ChangedMap<R>(base, new Map([...changes, [id, record]]))
  // Past the square root it costs less to copy the list once than to go on copying its changes.
  return changed.changes.size ** 2 > base.size ? changed.folded() : changed
}

export function folded<R>(map: ReadonlyMap<string, R>): ReadonlyMap<string, R> {
  return map instanceof ChangedMap ? (map as ChangedMap<R>).folded() : map
}
