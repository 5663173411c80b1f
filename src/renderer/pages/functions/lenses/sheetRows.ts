import type { Element } from '#renderer/model/kinds/element.ts'
import type { TreeRow } from '#renderer/model/sheets/functionTree.ts'
import type { LaidOutSheet, SheetArea } from '#renderer/model/sheets/readSheet.ts'

/** A row of an area whose functions are read as names; the depth counts from 0, the top of the area. */
export interface SheetRow extends TreeRow {
  /** The row, or else the area, that it hangs under. */
  readonly parentId: string
  /** Whether other rows hang under it. */
  readonly parent: boolean
  /** The functions at the ends of what hangs under it, in the order read; of an end, itself. */
  readonly leaves: readonly string[]
}

/** Each grouping with all that lies below it, then what hangs loose in the area. */
export function rowsOfArea({ element, groupings, capabilities }: SheetArea): readonly SheetRow[] {
  return [
    ...groupings.flatMap((grouping) => {
      const { id } = grouping.element
      const rows = capabilityRows(grouping.capabilities, id, 1)
      const leaves = rows.flatMap((row) => (row.parentId === id ? row.leaves : []))
      return [{ element: grouping.element, depth: 0, parentId: element.id, parent: true, leaves }, ...rows]
    }),
    ...capabilityRows(capabilities, element.id, 0),
  ]
}

/** Rows for functions that are told each before its own, with depths from 1. */
function capabilityRows(capabilities: readonly TreeRow[], under: string, base: number): readonly SheetRow[] {
  const open: TreeRow[] = []
  const placed = capabilities.map(({ element, depth }) => {
    while ((open.at(-1)?.depth ?? 0) >= depth) open.pop()
    const parentId = open.at(-1)?.element.id ?? under
    open.push({ element, depth })
    return { element, depth: base + depth - 1, parentId }
  })
  const leavesUnder = new Map<string, readonly string[]>()
  return placed
    .toReversed()
    .map((row) => {
      const below = leavesUnder.get(row.element.id)
      const leaves = below ?? [row.element.id]
      leavesUnder.set(row.parentId, [...leaves, ...(leavesUnder.get(row.parentId) ?? [])])
      return { ...row, parent: below !== undefined, leaves }
    })
    .toReversed()
}

/** The row before this one at the same depth, with none higher in between: what it would go into when indented. */
export function rowAbove(rows: readonly SheetRow[], id: string): SheetRow | undefined {
  const at = rows.findIndex(({ element }) => element.id === id)
  const row = rows[at]
  const above = row && rows.slice(0, at).findLast(({ depth }) => depth <= row.depth)
  return above?.depth === row?.depth ? above : undefined
}

/** One thing that a sheet draws. */
export interface DrawnHit {
  readonly element: Element
  readonly band: 'actor' | 'area' | 'capability' | 'grouping' | 'phase' | 'step' | 'unmapped'
  /** The name of what it is drawn in. */
  readonly within?: string
}

/** All that a sheet draws, in the order in which it is read. */
export function drawnOnSheet({ actors, journey, areas, unmapped }: LaidOutSheet): readonly DrawnHit[] {
  const phaseNames = new Map(journey?.phases.map(({ id, name }) => [id, name]))
  const hits =
    (band: DrawnHit['band'], within?: string) =>
    ({ element }: { readonly element: Element }): DrawnHit => ({
      element,
      band,
      ...(within !== undefined && { within }),
    })
  return [
    ...actors.map(hits('actor')),
    ...(journey?.phases ?? []).map((element) => hits('phase', journey?.element.name)({ element })),
    ...(journey?.lanes ?? []).flatMap(({ cells }) =>
      cells.flatMap(({ phaseId, steps }) => steps.map(hits('step', phaseNames.get(phaseId)))),
    ),
    ...areas.flatMap((area) => [
      hits('area')(area),
      ...area.groupings.flatMap((grouping) => [
        hits('grouping', area.element.name)(grouping),
        ...grouping.capabilities.map(hits('capability', grouping.element.name)),
      ]),
      ...area.capabilities.map(hits('capability', area.element.name)),
    ]),
    ...unmapped.map((element) => hits('unmapped')({ element })),
  ]
}
