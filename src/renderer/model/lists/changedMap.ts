/**
 * A list while a command changes it. All its versions share one map, which stands as the newest of them; an older one
 * knows what was replaced since. A step thus copies a list once, however many edits it makes.
 */
class ChangedMap<R> implements ReadonlyMap<string, R> {
  readonly newest: Map<string, R>
  readonly size: number
  /** What the next version replaced; nothing while this is the newest. */
  replaced?: { readonly id: string; readonly record: R | undefined; readonly by: ChangedMap<R> }

  constructor(newest: Map<string, R>) {
    this.newest = newest
    this.size = newest.size
  }

  get(id: string): R | undefined {
    for (let since = this.replaced; since; since = since.by.replaced) if (since.id === id) return since.record
    return this.newest.get(id)
  }

  has(id: string): boolean {
    return this.get(id) !== undefined
  }

  /** Copies nothing, so that a long list is looked through fast; the list must not change on the way. */
  forEach(each: (record: R, id: string, map: ReadonlyMap<string, R>) => void): void {
    this.standing().forEach((record, id) => each(record, id, this))
  }

  // Whoever walks through a version by these may change the list on the way, so they answer copies.
  entries() {
    return [...this.standing().entries()].values()
  }

  keys() {
    return [...this.standing().keys()].values()
  }

  values() {
    return [...this.standing().values()].values()
  }

  [Symbol.iterator]() {
    return this.entries()
  }

  /** The records as of this version. */
  standing(): Map<string, R> {
    if (!this.replaced) return this.newest
    const map = new Map(this.newest)
    const since = []
    for (let next = this.replaced as ChangedMap<R>['replaced']; next; next = next.by.replaced)
      since.push(next)
    for (const { id, record } of since.toReversed()) setIn(map, id, record)
    return map
  }
}

function setIn<R>(map: Map<string, R>, id: string, record: R | undefined): void {
  if (record === undefined) map.delete(id)
  else map.set(id, record)
}

/** The map with the record under the id, or without it when there is none. */
export function withRecord<R>(
  map: ReadonlyMap<string, R>,
  id: string,
  record: R | undefined,
): ReadonlyMap<string, R> {
  const held = map instanceof ChangedMap && !map.replaced ? (map as ChangedMap<R>) : undefined
  const newest = held?.newest ?? new Map(map)
  if (!held) indexes.set(newest, new Map(indexes.get(map)))
  const before = newest.get(id)
  setIn(newest, id, record)
  if (record !== undefined) addToIndexes(newest, id, record)
  const changed = new ChangedMap(newest)
  if (held) held.replaced = { id, record: before, by: changed }
  return changed
}

/** The list as a plain map, once no more changes of it follow. */
export function folded<R>(map: ReadonlyMap<string, R>): ReadonlyMap<string, R> {
  return map instanceof ChangedMap ? (map as ChangedMap<R>).standing() : map
}

/** What a record names, such as the two ends of a line. One function for each question, made once. */
type NamesIn<R> = (record: R) => readonly string[]

/** By name, the ids of the records that have it in any version of the list, since all versions share one index. */
type Index = Map<string, Set<string>>

const indexes = new WeakMap<ReadonlyMap<string, unknown>, Map<NamesIn<never>, Index>>()

/**
 * The records that name something, in no order. Only the first question looks through the whole list: a deletion
 * asks for its lines in one of ten thousand.
 */
export function recordsNaming<R>(map: ReadonlyMap<string, R>, namesIn: NamesIn<R>, name: string): R[] {
  // Lists that a model leaves out share one empty map, which must not learn the questions of any.
  if (map.size === 0) return []
  const records = folded(map)
  const known = indexes.get(records) ?? new Map<NamesIn<never>, Index>()
  indexes.set(records, known)
  let index = known.get(namesIn)
  if (!index) {
    index = new Map()
    for (const [id, record] of records) addTo(index, namesIn(record), id)
    known.set(namesIn, index)
  }
  return [...(index.get(name) ?? [])].flatMap((id) => {
    const record = records.get(id)
    return record !== undefined && namesIn(record).includes(name) ? [record] : []
  })
}

function addToIndexes<R>(map: ReadonlyMap<string, R>, id: string, record: R): void {
  indexes.get(map)?.forEach((index, namesIn) => addTo(index, (namesIn as NamesIn<R>)(record), id))
}

function addTo(index: Index, names: readonly string[], id: string): void {
  for (const name of names) {
    const ids = index.get(name)
    if (ids) ids.add(id)
    else index.set(name, new Set([id]))
  }
}
