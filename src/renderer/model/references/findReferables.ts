import { readOnce } from '#shared/readOnce.ts'

import { fold, queryTokens } from '../lists/searchStems.ts'
import type { Referable } from './referables.ts'

/** The names and details are folded once for a list, since a person asks again with every letter. */
const foldedTexts = readOnce((referables: readonly Referable[]) =>
  referables.map(({ label, detail = '' }) => fold(`${label}\n${detail}`)),
)

const RANKS = 4

/** Those that hold every word of the query, the closest names first. */
export function findReferables(referables: readonly Referable[], query: string, limit: number): Referable[] {
  const tokens = queryTokens(query)
  if (tokens.length === 0) return referables.slice(0, limit)

  const sought = tokens.join(' ')
  const ranked = Array.from({ length: RANKS }, (): Referable[] => [])
  for (const [at, text] of foldedTexts(referables).entries()) {
    if (!tokens.every((token) => text.includes(token))) continue
    const found = ranked[rankOf(text, sought)]
    if (found && found.length < limit) found.push(referables[at]!)
  }
  return ranked.flat().slice(0, limit)
}

function rankOf(text: string, sought: string): number {
  const at = text.indexOf(sought)
  const name = text.indexOf('\n')
  if (at === 0) return name === sought.length ? 0 : 1
  return at > 0 && at < name ? 2 : 3
}
