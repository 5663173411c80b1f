import { given } from '#shared/given.ts'

import type { DiagramDefinition } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import { recordsById } from '../kinds/remembered.ts'
import { childrenInOrder, flatten, rootsOfKind, type TreeRow } from './functionTree.ts'
import { journeyOf, type SheetJourney } from './journeyLanes.ts'
import type { Coverage, ScopeOnDay } from './scopeOnDay.ts'
import { railOf, type RailOptions, type RailRow, usedHere } from './stakeholderRail.ts'
import { unmappedFunctions } from './unmappedFunctions.ts'

/** All that a capability sheet draws. */
export interface LaidOutSheet {
  readonly areas: readonly SheetArea[]
  readonly journey?: SheetJourney
  /** Empty where the sheet hides its stakeholders. */
  readonly actors: readonly RailRow[]
  /** The units that are left out, since they do nothing here. */
  readonly unitsNotDrawn: number
  /** The functions at the top that no scope below carries, other than those drawn. */
  readonly unmapped: readonly Element[]
}

export interface SheetArea {
  readonly element: Element
  /** The first scope that the area was handed to. */
  readonly domain?: string
  readonly groupings: readonly SheetGrouping[]
  /** Those right below the area that hold nothing. */
  readonly capabilities: readonly CapabilityRow[]
}

export interface SheetGrouping {
  readonly element: Element
  /** All that lies below it, each before its own. */
  readonly capabilities: readonly CapabilityRow[]
}

/** The depth counts from 1, below its grouping or area. */
export interface CapabilityRow extends TreeRow {
  /** Of the function itself, without those below it. */
  readonly coverage: Coverage
}

export type SheetChoices = Pick<DiagramDefinition, 'areas' | 'journeyId' | 'lanes' | 'showActors'>

export function readSheet(sheet: SheetChoices, on: ScopeOnDay, rail?: RailOptions): LaidOutSheet {
  const { elements, relations } = on
  const areaIds = new Set(sheet.areas ?? rootsOfKind(elements, 'function').map(({ id }) => id))
  const functions = elements.filter(({ kind }) => kind === 'function')
  const areas = [...areaIds].flatMap((id) => {
    const element = recordsById(elements).get(id)
    return element ? [areaOf(element, functions, on)] : []
  })
  const journey = journeyOf({ elements, relations: on.ownRelations }, sheet)
  const uses = usedHere(
    relations,
    [...areas.flatMap(drawnIn), ...stepsOf(journey)].map(({ id }) => id),
    new Set(journey?.lanes.flatMap(({ actorId }) => actorId ?? [])),
  )
  return {
    areas,
    ...given({ journey }),
    ...(sheet.showActors === false ? { actors: [], unitsNotDrawn: 0 } : railOf(elements, uses, rail)),
    unmapped: unmappedFunctions(elements, on.takenUp).filter(({ id }) => !areaIds.has(id)),
  }
}

function areaOf(element: Element, functions: readonly Element[], on: ScopeOnDay): SheetArea {
  const capability = (row: TreeRow): CapabilityRow => ({ ...row, coverage: on.ownCoverage(row.element.id) })
  const children = childrenInOrder(functions, element.id)
  const isGrouping = ({ id }: Element) => childrenInOrder(functions, id).length > 0
  return {
    element,
    ...given({ domain: element.scopes?.[0] }),
    groupings: children.filter(isGrouping).map((grouping) => ({
      element: grouping,
      capabilities: flatten(functions, grouping.id).slice(1).map(capability),
    })),
    capabilities: children
      .filter((child) => !isGrouping(child))
      .map((child) => capability({ element: child, depth: 1 })),
  }
}

function drawnIn({ element, groupings, capabilities }: SheetArea): readonly Element[] {
  return [
    element,
    ...groupings.flatMap((grouping) => [
      grouping.element,
      ...grouping.capabilities.map((row) => row.element),
    ]),
    ...capabilities.map((row) => row.element),
  ]
}

function stepsOf(journey: SheetJourney | undefined): readonly Element[] {
  return (journey?.lanes ?? []).flatMap(({ cells }) =>
    cells.flatMap(({ steps }) => steps.map(({ element }) => element)),
  )
}
