import { isPlainRecord } from '#renderer/model/lists/plainData.ts'
import { same } from '#renderer/model/lists/sameData.ts'

/** How a list of records came from an earlier one. */
export interface ListChange {
  /** The field that tells the records apart. */
  readonly by: string
  /** The records that are new or changed, whole, in their order. */
  readonly set: readonly Row[]
  readonly gone: readonly string[]
  /** The order of all ids, where it is not the implied one. */
  readonly order?: readonly string[]
}

type Row = Readonly<Record<string, unknown>>

const IDENTIFYING = ['id', 'name', 'key']

/** Nothing where the two are not lists of records told apart by one field. */
export function listChange(before: unknown, after: unknown): ListChange | undefined {
  const by = IDENTIFYING.find((field) => rowsBy(after, field) && rowsBy(before, field))
  const held = by && rowsBy(before, by)
  const next = by && rowsBy(after, by)
  if (!by || !held || !next) return undefined

  const set = [...next].filter(([id, row]) => !same(row, held.get(id))).map(([, row]) => row)
  const gone = [...held.keys()].filter((id) => !next.has(id))
  const order = [...next.keys()]
  const isImplied = same(
    order,
    impliedOrder(
      [...held.keys()],
      gone,
      set.map((row) => String(row[by])),
    ),
  )
  return { by, set, gone, ...(!isImplied && { order }) }
}

export function applyList(before: unknown, { by, set, gone, order }: ListChange): readonly Row[] {
  const rows = new Map<string, Row>(rowsBy(before, by) ?? [])
  const held = [...rows.keys()]
  for (const id of gone) rows.delete(id)
  for (const row of set) rows.set(String(row[by]), row)
  const ids =
    order ??
    impliedOrder(
      held,
      gone,
      set.map((row) => String(row[by])),
    )
  return ids.map((id) => rows.get(id)).filter((row) => row !== undefined)
}

/** What stays keeps its place, and what is new comes last. */
function impliedOrder(held: readonly string[], gone: readonly string[], set: readonly string[]): string[] {
  const left = new Set(gone)
  return [...new Set([...held.filter((id) => !left.has(id)), ...set])]
}

/** The records by that field, where each has a text of its own in it. */
function rowsBy(list: unknown, field: string): ReadonlyMap<string, Row> | undefined {
  if (!Array.isArray(list)) return undefined
  const rows = new Map<string, Row>()
  for (const row of list) {
    const id = isPlainRecord(row) ? row[field] : undefined
    if (typeof id !== 'string' || rows.has(id)) return undefined
    rows.set(id, row as Row)
  }
  return rows
}
