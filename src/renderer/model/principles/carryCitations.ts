import type { Citation } from '../kinds/citation.ts'
import type { RecordReference } from '../kinds/recordReference.ts'
import { isAboutRecord } from './citable.ts'

/** Whether two citations say the same, whatever their words and days. */
export function sameCitation(one: Citation, other: Citation): boolean {
  return (
    isAboutRecord(one, other.about) &&
    one.principle.scope === other.principle.scope &&
    one.principle.id === other.principle.id &&
    one.aspect === other.aspect &&
    one.stance === other.stance
  )
}

/**
 * What the scope that a record leaves and the one in which it arrives cite, once the record has moved or was
 * merged into another. `moved` also counts what the arrived record had said already.
 */
export function carryCitations(
  leaving: readonly Citation[],
  arriving: readonly Citation[],
  about: RecordReference,
  into: RecordReference,
  isOneScope: boolean,
): { from: Citation[]; to: Citation[]; moved: number } {
  const going = leaving.filter((citation) => isAboutRecord(citation, about))
  if (going.length === 0) return { from: [...leaving], to: [...arriving], moved: 0 }

  const from = leaving.filter((citation) => !isAboutRecord(citation, about))
  const to = isOneScope ? from : [...arriving]
  for (const citation of going) {
    const carried = { ...citation, about: { kind: into.kind, id: into.id } }
    if (!to.some((held) => sameCitation(held, carried))) to.push(carried)
  }
  return { from, to, moved: going.length }
}
