/** The list with one of its rows at another place. */
export function movedTo<Row>(list: readonly Row[], from: number, to: number): readonly Row[] {
  const row = list[from]
  return row === undefined ? list : list.toSpliced(from, 1).toSpliced(to, 0, row)
}
