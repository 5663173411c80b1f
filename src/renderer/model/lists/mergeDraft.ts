import { mergedText } from './mergedText.ts'
import { isPlainRecord } from './plainData.ts'
import { same } from './sameData.ts'

type Entry<List> = NonNullable<List> extends readonly (infer Item)[] ? Item : never

export interface DraftVersions<R extends object> {
  /** The record as the window opened on it. */
  started: R
  draft: R
  /** The record as it stands when saving. */
  now: R
  /** The lists that are merged entry by entry, each with what tells its entries apart. */
  entries?: { readonly [Field in keyof R]?: (entry: Entry<R[Field]>) => string }
}

/**
 * Lays a person's own changes over a record that others may have changed meanwhile. Their words stand in it;
 * `clashes` names the fields where somebody else wrote different ones, to be shown before anything is saved.
 */
export function mergeDraft<R extends object>({
  started,
  draft,
  now,
  entries = {},
}: DraftVersions<R>): {
  record: R
  clashes: (keyof R & string)[]
} {
  const record = { ...now }
  const clashes: (keyof R & string)[] = []
  for (const field of new Set(Object.keys({ ...started, ...draft }) as (keyof R & string)[])) {
    const versions = { before: started[field], mine: draft[field], theirs: now[field] }
    if (same(versions.before, versions.mine)) continue

    const keyOf = entries[field] as KeyOf | undefined
    const merged = keyOf ? mergedList(versions, keyOf) : mergedWords(versions)
    if (merged.value === undefined) delete record[field]
    else record[field] = merged.value as R[typeof field]
    if (merged.clash) clashes.push(field)
  }
  return { record, clashes }
}

interface Versions {
  readonly before: unknown
  readonly mine: unknown
  readonly theirs: unknown
}

type KeyOf = (entry: unknown) => string
type Entries = ReadonlyMap<string, unknown>

function mergedList(versions: Versions, keyOf: KeyOf) {
  const before = keyed(versions.before, keyOf)
  const mine = keyed(versions.mine, keyOf)
  const theirs = keyed(versions.theirs, keyOf)

  const moved = movedIn(before, mine)
  const order = woven(
    [...theirs.keys()].filter((key) => !moved.has(key)),
    mine.keys(),
  )
  const source = (key: string) => (same(before.get(key), mine.get(key)) ? theirs : mine)
  const entries = order
    .filter((key) => source(key).has(key))
    .map((key) =>
      mergedEntry({ before: before.get(key), mine: source(key).get(key), theirs: theirs.get(key) }),
    )
  const value = entries.map((entry) => entry.value)
  // What others went on writing is not taken out unasked.
  const takesFromOthers = [...theirs].some(
    ([key, entry]) => before.has(key) && !mine.has(key) && !same(before.get(key), entry),
  )
  return {
    value: value.length > 0 ? value : emptied(versions),
    clash: entries.some(({ clash }) => clash) || takesFromOthers,
  }
}

interface Merged {
  readonly value: unknown
  readonly clash: boolean
}

/** Two people may each have changed another field of one entry. */
function mergedEntry(versions: Versions): Merged {
  const { before: started, mine: draft, theirs: now } = versions
  if (!isPlainRecord(started) || !isPlainRecord(draft) || !isPlainRecord(now)) return mergedWords(versions)
  const { record, clashes } = mergeDraft({ started, draft, now })
  return { value: record, clash: clashes.length > 0 }
}

/** Two people may each have changed other lines of one text. */
function mergedWords(versions: Versions): Merged {
  const text = mergedText(versions)
  return text === undefined
    ? { value: versions.mine, clash: wordsClash(versions) }
    : { value: text, clash: false }
}

/** A list without entries as one of the two sides wrote it: some records then leave the field out. */
function emptied({ mine, theirs }: Versions): unknown {
  const isEmpty = (list: unknown) => !Array.isArray(list) || list.length === 0
  if (isEmpty(mine)) return mine
  return isEmpty(theirs) ? theirs : []
}

/** The entries by their key. Of two alike the second gets a key of its own, so that none is lost. */
function keyed(list: unknown, keyOf: KeyOf): Entries {
  const entries = new Map<string, unknown>()
  for (const entry of Array.isArray(list) ? list : []) {
    let key = keyOf(entry)
    while (entries.has(key)) key += '\0'
    entries.set(key, entry)
  }
  return entries
}

/** The entries that stand elsewhere among the others than they did; of two that changed places, the one that went on. */
function movedIn(before: Entries, after: Entries): ReadonlySet<string> {
  const moved = new Set<string>()
  let was = [...before.keys()].filter((key) => after.has(key))
  let is = [...after.keys()].filter((key) => before.has(key))
  for (let at = 0; at < is.length;) {
    if (was[at] === is[at]) at += 1
    else {
      const key = was[at + 1] === is[at] ? was[at]! : is[at]!
      moved.add(key)
      was = was.filter((each) => each !== key)
      is = is.filter((each) => each !== key)
    }
  }
  return moved
}

/** The keys in the order of the first list; what only the second has comes after what it follows there. */
function woven(leading: readonly string[], following: Iterable<string>): string[] {
  const order = [...leading]
  const isLeading = new Set(leading)
  let next = 0
  for (const key of following) {
    if (isLeading.has(key)) next = order.indexOf(key) + 1
    else order.splice(next++, 0, key)
  }
  return order
}

function wordsClash({ before, mine, theirs }: Versions): boolean {
  if (isPlainRecord(mine) && isPlainRecord(theirs)) {
    const was = isPlainRecord(before) ? before : {}
    return Object.keys({ ...mine, ...theirs }).some((field) =>
      wordsClash({ before: was[field], mine: mine[field], theirs: theirs[field] }),
    )
  }
  if (typeof mine !== 'string' && typeof theirs !== 'string') return false
  const [was, own, other] = [before, mine, theirs].map((text) => text ?? '')
  return !same(own, was) && !same(other, was) && !same(own, other)
}
