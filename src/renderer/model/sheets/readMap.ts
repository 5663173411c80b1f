import { given } from '#shared/given.ts'

import { isStandIn } from '../elements/standIns.ts'
import type { DiagramDefinition } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import { grouped } from '../lists/grouped.ts'
import { childrenInOrder, rootsOfKind, type TreeRow } from './functionTree.ts'
import type { Coverage, ScopeOnDay } from './scopeOnDay.ts'

/** The functions of a scope against the applications that support them. */
export interface MapReading {
  /** Each function before those below it. */
  readonly rows: readonly MapRow[]
  readonly columns: readonly MapColumn[]
  /** The columns by the scope that keeps the applications. */
  readonly groups: readonly { readonly where?: string; readonly columns: readonly MapColumn[] }[]
  /** How many functions that hold no other are covered, and how. */
  readonly counts: { readonly [coverage in Coverage['coverage']]: number }
}

export interface MapRow extends TreeRow, Coverage {
  /** Nothing is drawn below it. */
  readonly leaf: boolean
  /** The function above, where that is drawn too. */
  readonly parentId?: string
  readonly assignedNames: readonly string[]
  /** How many leaves it has, itself for one, and how many of them nothing covers. */
  readonly leafCount: number
  readonly gaps: number
  /** By application, how many of the leaves below it supports. */
  readonly counts?: ReadonlyMap<string, number>
}

export interface MapColumn {
  readonly id: string
  readonly name: string
  /** The path of the scope that keeps the application, where that is another. */
  readonly where?: string
  /** False where no scope has the application; its id is then its name. */
  readonly known: boolean
}

interface MapOptions {
  /** Shows every application of the organisation, whether it supports anything here or not. */
  readonly allApplications?: boolean
}

export function readMap(
  { areas }: Pick<DiagramDefinition, 'areas'>,
  on: ScopeOnDay,
  { allApplications = false }: MapOptions = {},
): MapReading {
  const rows = rowsOf(areas ?? rootsOfKind(on.elements, 'function').map(({ id }) => id), on)
  const leaves = rows.filter(({ leaf }) => leaf)
  const supporters = leaves.flatMap(({ supportedBy }) => supportedBy)
  const shown = new Set([...supporters, ...(allApplications ? applicationsOf(on) : [])])
  const columns = [...shown].map((id) => columnOf(id, on))
  const count = (coverage: Coverage['coverage']) => leaves.filter((row) => row.coverage === coverage).length
  return {
    rows,
    columns,
    groups: Array.from(
      // The organisation's own path is empty, so that no path stands for this scope.
      grouped(columns, ({ where = 'here ' }) => [where]),
      ([, group]) => ({ ...given({ where: group[0].where }), columns: group }),
    ),
    counts: { covered: count('covered'), manual: count('manual'), uncovered: count('uncovered') },
  }
}

/** A function that is named twice, or lies below another that is named, stands where it is met first. */
function rowsOf(rootIds: readonly string[], on: ScopeOnDay): readonly MapRow[] {
  const functions = on.elements.filter(({ kind }) => kind === 'function')
  const met = new Set<string>()

  function walk(element: Element, depth: number): readonly MapRow[] {
    const { id, parentId = '' } = element
    if (met.has(id)) return []
    const hasParent = met.has(parentId)
    met.add(id)
    const trees = childrenInOrder(functions, id).map((child) => walk(child, depth + 1))
    const children = trees.flatMap((tree) => tree.slice(0, 1))
    const coverage = on.coverage(id)
    const row: MapRow = {
      element,
      depth,
      ...coverage,
      assignedNames: coverage.assignedTo.map((actorId) => columnOf(actorId, on).name),
      ...(hasParent && { parentId }),
      leaf: children.length === 0,
      ...(children.length > 0
        ? { leafCount: sum(children, 'leafCount'), gaps: sum(children, 'gaps'), counts: countsOf(children) }
        : { leafCount: 1, gaps: coverage.coverage === 'uncovered' ? 1 : 0 }),
    }
    return [row, ...trees.flat()]
  }

  return rootIds.flatMap((id) => {
    const root = recordsById(functions).get(id)
    return root ? walk(root, 0) : []
  })
}

const sum = (rows: readonly MapRow[], field: 'gaps' | 'leafCount') =>
  rows.reduce((total, row) => total + row[field], 0)

function countsOf(children: readonly MapRow[]): ReadonlyMap<string, number> {
  const counts = new Map<string, number>()
  for (const { supportedBy, counts: below = supportedBy.map((id) => [id, 1] as const) } of children) {
    for (const [id, count] of below) counts.set(id, (counts.get(id) ?? 0) + count)
  }
  return counts
}

/** What the scope itself defines it knows best; the index has it as it was last stored. */
function columnOf(id: string, { scope, index, elements }: ScopeOnDay): MapColumn {
  const held = recordsById(elements).get(id)
  const entry = index.lookup(id)
  const isOwn = held && !isStandIn(held)
  const name = isOwn ? held.name : (entry?.name ?? held?.name)
  const where = isOwn || entry?.master === scope ? undefined : entry?.master
  return { id, name: name ?? id, ...given({ where }), known: name !== undefined }
}

function applicationsOf({ scope, index, elements }: ScopeOnDay): readonly string[] {
  const own = elements.filter((element) => element.kind === 'application' && !isStandIn(element))
  const elsewhere = index.register().filter(({ master }) => master !== undefined && master !== scope)
  return [...own, ...elsewhere].map(({ id }) => id)
}
