import { RELATION_TYPES } from '#shared/vocabulary.ts'

import type { StoredDiagram } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { type Relation } from '../kinds/relation.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { isPlainRecord, isText } from '../lists/plainData.ts'
import { type OldRecord, rows, viewFromV3 } from './viewFromV3.ts'

/** A model of format 3 in the current form; what is current already stays the very same. */
export function migrateModel(stored: OldRecord): StoredModel {
  const { connections, ...kept } = stored
  const elements = rows(stored.elements).map(elementFromV3)
  const relations = Array.isArray(stored.relations) ? stored.relations : relationsFromV3(connections)
  const diagrams = rows(stored.diagrams).map(currentView)

  const isCurrent =
    !Object.hasOwn(stored, 'connections') &&
    relations === stored.relations &&
    holdsJust(stored.elements, elements) &&
    holdsJust(stored.diagrams, diagrams)
  return (isCurrent ? stored : { ...kept, elements, relations, diagrams }) as unknown as StoredModel
}

function holdsJust(stored: unknown, records: readonly unknown[]): boolean {
  return (
    Array.isArray(stored) &&
    stored.length === records.length &&
    records.every((record, at) => record === stored[at])
  )
}

function currentView(board: OldRecord): StoredDiagram {
  if (Array.isArray(board.members)) {
    // A drawing has no layout. Any other board that lost its own keeps what stands on it, and is laid out afresh.
    const isPlaced = isPlainRecord(board.geometry) || board.kind === 'drawing'
    const placed = isPlaced ? board : { ...board, geometry: { nodes: [], needsLayout: true } }
    return placed as unknown as StoredDiagram
  }

  return viewFromV3(board, {
    placements: board.placements,
    ...(Object.hasOwn(board, 'edgeRoutes') && { routes: board.edgeRoutes ?? [] }),
    ...(board.needsLayout === true && { needsLayout: true }),
  })
}

/** Gives an element the phase that every element has by now. */
function elementFromV3(element: OldRecord): Element {
  const current = element.lifecycle === undefined ? { ...element, lifecycle: 'live' } : element
  return current as unknown as Element
}

/** The lines of a landscape, which were all flows before they had types. */
function relationsFromV3(connections: unknown): Relation[] {
  return rows(connections)
    .filter(({ id }) => isText(id))
    .map((connection) => {
      const type = RELATION_TYPES.find((each) => each === connection.type) ?? 'flow'
      return { ...connection, type } as unknown as Relation
    })
}
