/** The list with one record changed; the very same list when nothing changed or the record is not there. */
export function changedRecord<R extends { readonly id: string }>(
  list: readonly R[],
  id: string,
  change: (record: R) => R,
): readonly R[] {
  const at = list.findIndex((record) => record.id === id)
  const held = list[at]
  const next = held && change(held)
  return next === undefined || next === held ? list : list.with(at, next)
}

/** Maps records, and answers the very same list when every record stayed the same. */
export function changedRecords<R>(list: readonly R[], change: (record: R) => R): readonly R[] {
  const changed = list.map(change)
  return changed.some((record, at) => record !== list[at]) ? changed : list
}

/** The title said, trimmed; a blank one leaves the record the title that it has. */
export function titleOr(said: string | undefined, held: { readonly title: string }): string {
  return said?.trim() || held.title
}
