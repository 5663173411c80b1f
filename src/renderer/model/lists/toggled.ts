/** The set with the id in it or without, by itself the other way round than before. */
export function toggled(
  set: ReadonlySet<string>,
  id: string,
  isIn: boolean = !set.has(id),
): ReadonlySet<string> {
  const next = new Set(set)
  if (isIn) next.add(id)
  else next.delete(id)
  return next
}
