import type { RecordKind } from '../kinds/recordLists.ts'
import type { RelationType } from '../kinds/relation.ts'

/** One difference between two models: in a record, in an element's place on a board, or in a board's layout. */
export interface Change {
  readonly kind: 'added' | 'removed' | 'changed'
  /** The scope itself, which has no id here, is the "project". */
  readonly what: RecordKind | 'geometry' | 'membership' | 'project'
  readonly id: string
  readonly name: string | undefined
  /** Of a changed record: the names of the fields that differ. */
  readonly fields?: readonly string[]
  /** Of an element that another scope defines from now on; without `to` this scope does. */
  readonly refChanged?: { readonly to?: string }
  /** Of a membership: the name and the id of its board. */
  readonly on?: string
  readonly onId?: string
  /** Of a layout: how many of its rows moved or changed. */
  readonly count?: number
  readonly relationType?: RelationType
}

export function countChanges(changes: readonly Change[]) {
  const tally = { added: 0, removed: 0, changed: 0, moved: 0 }
  for (const { what, kind, count = 0 } of changes) {
    if (what === 'geometry') tally.moved += count
    else tally[kind] += 1
  }
  return tally
}
