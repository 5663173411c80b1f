import { fold, matchesQuery } from '#renderer/model/lists/searchStems.ts'
import { byName } from '#shared/order.ts'
import { FILTER_PREFIX } from '#shared/places/placeAddress.ts'

/** How a person looks at a list. */
export interface ListView {
  readonly find: string
  /** By field, the values wanted; any of them will do. */
  readonly filters: Readonly<Record<string, readonly string[]>>
  readonly group: string | null
  readonly sort: { readonly column: string; readonly descending: boolean } | null
  /** Null is the list's own choice. */
  readonly columns: readonly string[] | null
  /** The row picked. The place carries it as its id, so no list text does. */
  readonly select: string | null
}

export const FRESH_VIEW: ListView = {
  find: '',
  filters: {},
  group: null,
  sort: null,
  columns: null,
  select: null,
}

/** What a filter shows of a view, and how it changes it. */
export function filterOf(view: ListView, setView: (next: ListView) => void) {
  return {
    find: view.find,
    onFind: (find: string) => setView({ ...view, find }),
    filters: view.filters,
    onFilters: (filters: ListView['filters']) => setView({ ...view, filters }),
  }
}

/** How a list reads its items. */
export interface ListReaders<Item> {
  /** The texts that a find searches. */
  words(item: Item): readonly string[]
  readonly filterBy?: Readonly<Record<string, (item: Item) => string | readonly string[] | null | undefined>>
  readonly sortBy?: Readonly<Record<string, (item: Item) => SortKey>>
  readonly groupBy?: Readonly<Record<string, (item: Item) => ListGroup>>
}

export type SortKey = number | string | null

interface ListGroup {
  readonly id: string
  readonly label: string
}

export function readListView(query: string): ListView {
  const asked = new URLSearchParams(query)
  const sort = asked.get('sort')
  const columns = asked.get('cols')
  return {
    find: asked.get('q') ?? '',
    filters: filtersIn(asked),
    group: asked.get('group') || null,
    sort: sort ? { column: sort.replace(/^-/, ''), descending: sort.startsWith('-') } : null,
    columns: columns === null ? null : columns.split(',').filter(Boolean),
    select: asked.get('select') || null,
  }
}

/** Without a prototype, since the names of the fields come from an address. */
function filtersIn(asked: URLSearchParams): ListView['filters'] {
  const filters = Object.create(null) as Record<string, readonly string[]>
  for (const [key, value] of asked) {
    if (!key.startsWith(FILTER_PREFIX) || value === '') continue
    const field = key.slice(FILTER_PREFIX.length)
    filters[field] = [...(filters[field] ?? []), value]
  }
  return filters
}

/** The list text of a view. */
export function writeListView(view: ListView): string {
  const query = new URLSearchParams()
  if (view.find) query.append('q', view.find)
  for (const [field, values] of Object.entries(view.filters)) {
    for (const value of values) query.append(FILTER_PREFIX + field, value)
  }
  if (view.group) query.append('group', view.group)
  if (view.sort) query.append('sort', (view.sort.descending ? '-' : '') + view.sort.column)
  if (view.columns) query.append('cols', view.columns.join(','))
  return query.toString()
}

/** The items to show, found, filtered and sorted, in their groups. Without a grouping there is one group. */
export function listed<Item>(
  items: readonly Item[],
  view: ListView,
  readers: ListReaders<Item>,
): (ListGroup & { readonly rows: readonly Item[] })[] {
  const kept = items.filter(
    (item) => matchesQuery(view.find, readers.words(item)) && passesFilters(item, view, readers),
  )
  const rows = sorted(kept, view, readers)
  const groupOf = readerFor(readers.groupBy, view.group)
  if (!groupOf) return rows.length === 0 ? [] : [{ id: '', label: '', rows }]

  const groups = new Map<string, ListGroup & { readonly rows: Item[] }>()
  for (const item of rows) {
    const { id, label } = groupOf(item)
    const group = groups.get(id) ?? { id, label, rows: [] }
    group.rows.push(item)
    groups.set(id, group)
  }
  return [...groups.values()]
}

function passesFilters<Item>(item: Item, view: ListView, readers: ListReaders<Item>): boolean {
  return Object.entries(view.filters).every(([field, wanted]) => {
    const valueOf = readerFor(readers.filterBy, field)
    if (!valueOf || wanted.length === 0) return true
    const value = valueOf(item)
    return [value].flat().some((each) => typeof each === 'string' && wanted.includes(each))
  })
}

function sorted<Item>(items: readonly Item[], { sort }: ListView, readers: ListReaders<Item>) {
  const keyOf = readerFor(readers.sortBy, sort?.column)
  if (!sort || !keyOf) return items
  return items
    .map((item) => ({ item, key: keyOf(item) }))
    .toSorted((one, other) => compared(one.key, other.key, sort.descending))
    .map(({ item }) => item)
}

/** A name may come from an address, so only a reader of the list's own counts. */
function readerFor<Reader>(
  readers: Readonly<Record<string, Reader>> | undefined,
  name: string | null | undefined,
): Reader | undefined {
  return readers && typeof name === 'string' && Object.hasOwn(readers, name) ? readers[name] : undefined
}

/** What says nothing comes last, whichever way the rest runs. */
export function compared(one: SortKey, other: SortKey, descending: boolean): number {
  const [isEmpty, isOtherEmpty] = [one, other].map((key) => key === null || key === '')
  if (isEmpty || isOtherEmpty) return Number(isEmpty) - Number(isOtherEmpty)

  const order =
    typeof one === 'number' && typeof other === 'number' ? one - other : byName(String(one), String(other))
  return descending ? -order : order
}

/** A word of the texts that a find without results may have meant. */
export function didYouMean(find: string, texts: readonly string[]): string | null {
  const typed = fold(find.trim())
  if (typed.length < 3) return null

  const allowed = typed.length < 6 ? 1 : 2
  let nearest: { word: string; edits: number } | undefined
  // Thousands of rows say the same few words.
  for (const word of new Set(texts.flatMap((text) => text.split(/[\s.,;:()/]+/)))) {
    if (Math.abs(word.length - typed.length) > allowed) continue
    const edits = editsBetween(typed, fold(word))
    if (edits > 0 && edits <= allowed && edits < (nearest?.edits ?? Infinity)) nearest = { word, edits }
  }
  return nearest?.word ?? null
}

/** How many single characters must be added, taken away or replaced. */
function editsBetween(one: string, other: string): number {
  let row = Array.from({ length: other.length + 1 }, (_, at) => at)
  for (let at = 0; at < one.length; at++) {
    const next = [at + 1]
    for (let to = 0; to < other.length; to++) {
      const replaced = row[to]! + (other[to] === one[at] ? 0 : 1)
      next.push(Math.min(replaced, row[to + 1]! + 1, next[to]! + 1))
    }
    row = next
  }
  return row.at(-1) ?? 0
}
