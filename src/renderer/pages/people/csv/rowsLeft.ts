import { matchRows, readCsv, type RowMatch, withoutRows } from '#renderer/model/people/peopleCsv.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'

interface BroughtIn {
  readonly added: ReadonlyMap<RowMatch, RegisterEntry>
  /** Why the others were not. */
  readonly failed: ReadonlyMap<RowMatch, string>
  /** The register as it was before. */
  readonly people: readonly RegisterEntry[]
}

/** What stays of a list once people were added from it. */
export function rowsLeft(
  text: string,
  matches: readonly RowMatch[],
  { added, failed, people }: BroughtIn,
): {
  readonly text: string
  /** Why a row was not added, by its key. */
  readonly refused: ReadonlyMap<string, string>
  readonly wrong: number
  readonly undecided: number
} {
  const rest = withoutRows(
    text,
    Array.from(added.keys(), ({ row }) => row),
  )
  // Who was just added may be whom a row further down means.
  const left = matchRows(readCsv(rest), [...people, ...added.values()])
  // Each row that stays keeps its reason, though its line has moved up.
  const staying = matches.filter((match) => !added.has(match))
  const refused = new Map(
    left.flatMap(({ row }, at) => {
      const reason = failed.get(staying[at]!)
      return reason === undefined ? [] : [[row.key, reason] as const]
    }),
  )
  return {
    text: rest,
    refused,
    wrong: refused.size + left.filter(({ as }) => as === 'invalid').length,
    undecided: left.filter(({ row, as }) => as === 'flagged' && !refused.has(row.key)).length,
  }
}
