/*
 * Finds pairs of applications that have no flow of their own although lines of their containers
 * connect them, and can turn such a pair into a written interface. `impliedInterfacesOn` drops
 * what is over on a day and passes the rest to `impliedInterfaces`, which groups the lines by
 * pair. `acceptImplied` then writes the flow and makes the lines refine it, after which the pair
 * is no longer found as implied.
 */
import { type Command, transaction } from '../commands/command.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { isDay } from '../kinds/storedDays.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { applicationAt, type ElementLookup, isContainerLine, isFlow } from './landings.ts'
import { type Liveness, livenessOf } from './liveness.ts'

/** An interface between two applications that nobody wrote down, and that lines between their containers show. */
export interface ImpliedInterface {
  readonly sourceId: string
  readonly targetId: string
  readonly isBidirectional: boolean
  /** The lines that show it. */
  readonly relations: readonly Relation[]
}

/** Those of a day, without what is over by then. */
export function impliedInterfacesOn(
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
  day: string,
): ImpliedInterface[] {
  // Without components there are no container lines to find, so the liveness need not be worked
  // out.
  if (!elements.some(({ kind }) => kind === 'component')) return []
  const liveness = livenessOf({ elements, relations })
  const byId = recordsById(elements)
  // Written interfaces are filtered as well, so one that has ended no longer hides the container
  // lines of its pair.
  return impliedInterfaces(
    relations.filter((relation) => !isOver(relation, day, liveness)),
    byId,
  )
}

/** What is planned for later is not over. */
function isOver(relation: Relation, day: string, liveness: Liveness): boolean {
  const { validUntil } = liveness.windowOf(relation)
  // Days compare as text, which `isDay` makes sound. The last day itself still counts as valid.
  const hasEnded = isDay(validUntil) && validUntil < day
  return hasEnded || liveness.goneOn(relation.sourceId, day) || liveness.goneOn(relation.targetId, day)
}

export function impliedInterfaces(
  relations: readonly Relation[],
  elements: ElementLookup,
): ImpliedInterface[] {
  const flows = relations.filter(isFlow)
  // Direction plays no part: a written flow from crm to shop also hides what would be implied from
  // shop to crm.
  const written = new Set(
    flows
      .filter((line) => !isContainerLine(line, elements))
      .map(({ sourceId, targetId }) => pairOf(sourceId, targetId)),
  )
  const found = new Map<string, ImpliedInterface>()
  for (const line of flows) {
    const sourceId = applicationAt(elements, line.sourceId)
    const targetId = applicationAt(elements, line.targetId)
    const pair = pairOf(sourceId, targetId)
    // A line that already refines an interface needs no second one, and a line within one
    // application shows none.
    const isShowing = isContainerLine(line, elements) && line.refines === undefined && sourceId !== targetId
    if (!isShowing || written.has(pair)) continue

    const before = found.get(pair)
    // The first line of a pair sets the direction. If it leads from shop to crm and a later one
    // from crm to shop, the interface becomes bidirectional.
    const runsBack = before !== undefined && before.sourceId !== sourceId
    found.set(pair, {
      ...(before ?? { sourceId, targetId }),
      isBidirectional: (before?.isBidirectional ?? false) || runsBack || line.isBidirectional === true,
      relations: [...(before?.relations ?? []), line],
    })
  }
  return [...found.values()]
}

/** Writes the interface down, with its lines as refinements of it. */
export function acceptImplied(
  { sourceId, targetId, isBidirectional, relations }: ImpliedInterface,
  id: string,
  nameOf: (elementId: string) => string,
): Command {
  // Takes the first label that is not empty, or else builds one such as 'Shop → CRM' from the
  // names.
  const label = relations.find((line) => line.label)?.label ?? `${nameOf(sourceId)} → ${nameOf(targetId)}`
  const relation: Relation = {
    id,
    type: 'flow',
    sourceId,
    targetId,
    label,
    ...(isBidirectional && { isBidirectional }),
  }
  // A line can only refine one that is there.
  return transaction([
    { type: 'relation.create', relation },
    ...relations.map((line) => ({ type: 'relation.update', id: line.id, patch: { refines: id } })),
  ])
}

/**
 * Sorting gives both directions the same key, and JSON keeps the two ids apart whatever characters
 * they contain.
 */
const pairOf = (one: string, other: string) => JSON.stringify([one, other].toSorted())
