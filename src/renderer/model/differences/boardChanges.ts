/*
 * Compares two states of one board, keeping who is on it apart from how it is laid out. Members
 * give one change each, while the layout shrinks to a single change with a count. Both pair rows
 * by id first and take the board's name from the later state.
 */
import type { StoredDiagram, StoredGeometry } from '../kinds/diagram.ts'
import type { NameLookups } from '../kinds/recordLists.ts'
import { same } from '../lists/sameData.ts'
import type { Change } from './change.ts'
import { pairsById } from './pairs.ts'

/** What came to a board, left it or stands there otherwise. */
export function membershipChanges(was: StoredDiagram, is: StoredDiagram, names: NameLookups): Change[] {
  // A pair without `was` came and one without `is` left; an element without a known name is told
  // by its id.
  return pairsById(was.members, is.members)
    .filter((pair) => !same(pair.was, pair.is))
    .map((pair) => ({
      kind: pair.was ? (pair.is ? 'changed' : 'removed') : 'added',
      what: 'membership',
      id: pair.id,
      name: names.element(pair.id) ?? pair.id,
      on: is.name,
      onId: is.id,
    }))
}

export function layoutChange(was: StoredDiagram, is: StoredDiagram): Change[] {
  const count = geometryChange(was, is)
  return count > 0 ? [{ kind: 'changed', what: 'geometry', id: is.id, name: is.name, count }] : []
}

/**
 * How many rows of a board's layout moved. On a sheet, where places are chosen one by one, those that
 * came or went count too.
 */
function geometryChange(was: StoredDiagram, is: StoredDiagram): number {
  const before: Partial<StoredGeometry> = was.geometry ?? {}
  const after: Partial<StoredGeometry> = is.geometry ?? {}
  // The later kind decides. With cells crm and erp before, old and erp after, the count is 2.
  if (is.kind === 'sheet') {
    return (
      rowsThatDiffer(before.nodes, after.nodes) +
      rowsThatDiffer(before.groups, after.groups) +
      rowsThatDiffer(before.cells, after.cells) +
      rowsThatDiffer(before.items, after.items)
    )
  }
  // Canvas and zones add at most one each, however much differs inside them.
  return (
    rowsThatMoved(before.nodes, after.nodes) +
    rowsThatMoved(before.groups, after.groups) +
    Number(!same(before.canvas, after.canvas)) +
    Number(!same(before.zones, after.zones))
  )
}

type LayoutRows = readonly { readonly id: string }[] | undefined

/**
 * Rows found in just one state are passed over.
 */
function rowsThatMoved(before: LayoutRows, after: LayoutRows): number {
  return pairsById(before, after).filter(({ was, is }) => was && is && !same(was, is)).length
}

function rowsThatDiffer(before: LayoutRows, after: LayoutRows): number {
  return pairsById(before, after).filter(({ was, is }) => !same(was, is)).length
}
