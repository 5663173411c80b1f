import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

/** What is selected on a board, by ids; each id stands once. */
export interface BoardSelection {
  readonly elementIds: readonly string[]
  readonly connectionIds: readonly string[]
  /** Groups of the open landscape board. */
  readonly domainGroups: readonly string[]
}

export const EMPTY_SELECTION: BoardSelection = { elementIds: [], connectionIds: [], domainGroups: [] }

export function selectElement(id: string): BoardSelection {
  return { ...EMPTY_SELECTION, elementIds: [id] }
}

export function selectConnection(id: string): BoardSelection {
  return { ...EMPTY_SELECTION, connectionIds: [id] }
}

export function selectDomainGroup(id: string): BoardSelection {
  return { ...EMPTY_SELECTION, domainGroups: [id] }
}

export function selectionCount({ elementIds, connectionIds, domainGroups }: BoardSelection): number {
  return elementIds.length + connectionIds.length + domainGroups.length
}

export function isSelectionEmpty(selection: BoardSelection): boolean {
  return selectionCount(selection) === 0
}

/** The order in which things were picked does not matter. */
export function selectionEquals(one: BoardSelection, other: BoardSelection): boolean {
  return (
    holdSame(one.elementIds, other.elementIds) &&
    holdSame(one.connectionIds, other.connectionIds) &&
    holdSame(one.domainGroups, other.domainGroups)
  )
}

function holdSame(ids: readonly string[], others: readonly string[]): boolean {
  const known = new Set(others)
  return ids.length === others.length && ids.every((id) => known.has(id))
}

/** The selection after the canvas reports what is picked on it; it knows nothing of groups. */
export function mirrorGraphSelection(
  { domainGroups }: BoardSelection,
  nodeIds: readonly string[],
  edgeIds: readonly string[],
): BoardSelection {
  const picksNothing = nodeIds.length === 0 && edgeIds.length === 0
  return { elementIds: nodeIds, connectionIds: edgeIds, domainGroups: picksNothing ? domainGroups : [] }
}

/** The selection without what is gone; the very same one when all of it is still there. */
export function pruneSelection(
  selection: BoardSelection,
  { elements, relations, diagrams }: StoredModel,
  activeDiagramId: string,
): BoardSelection {
  if (isSelectionEmpty(selection)) return selection
  const boxes = diagrams.find(({ id }) => id === activeDiagramId)?.geometry?.groups ?? []
  const pruned: BoardSelection = {
    elementIds: heldIn(selection.elementIds, elements),
    connectionIds: heldIn(selection.connectionIds, relations),
    domainGroups: heldIn(selection.domainGroups, boxes),
  }
  return selectionCount(pruned) === selectionCount(selection) ? selection : pruned
}

/** The new id for each old one, of records that were made here. */
export type NewIds = Readonly<Record<string, string>>

function newIdOf(newIds: NewIds, id: string): string {
  return Object.hasOwn(newIds, id) ? newIds[id]! : id
}

export function renameSelected(selection: BoardSelection, newIds: NewIds): BoardSelection {
  return {
    ...selection,
    elementIds: selection.elementIds.map((id) => newIdOf(newIds, id)),
    connectionIds: selection.connectionIds.map((id) => newIdOf(newIds, id)),
  }
}

function heldIn(ids: readonly string[], records: readonly { readonly id: string }[]): readonly string[] {
  if (ids.length === 0) return ids
  const held = new Set(records.map(({ id }) => id))
  return ids.filter((id) => held.has(id))
}
