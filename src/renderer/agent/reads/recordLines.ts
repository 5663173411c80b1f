/*
 * Makes the lines in which elements, connections, diagrams and decisions are told to an agent.
 * Names of records that a line points at come from namedIn, which needs the model and the tree.
 * The makers return plain objects and leave the records as they are; the one for connections first
 * prepares its lookups and then gives back a function to run per line.
 */
import { formatAdrNumber } from '#renderer/model/decisions/decisions.ts'
import { applicationOwner } from '#renderer/model/elements/applicationOwner.ts'
import type { Decision } from '#renderer/model/kinds/decision.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { grouped } from '#renderer/model/lists/grouped.ts'

import type { ReadView } from '../session/toolView.ts'

// Every tool tells of a record in the same line, so that an agent can compare what two of them say.

type Known = Pick<ReadView, 'model' | 'tree'>

/**
 * The name is missing when neither the open model nor the tree knows the id; the id itself is
 * always there.
 */
export interface NamedReference {
  readonly id: string
  readonly name?: string | undefined
}

/** By the name that it has here, or else in the scope that keeps it. */
export function namedIn({ model, tree }: Known) {
  // The open model is asked first, so its name wins over the one in the tree index.
  return (id: string): NamedReference => ({
    id,
    name: model.elements.get(id)?.name ?? tree.index().lookup(id)?.name,
  })
}

export function elementLine(element: Element, view: Known): object {
  const { id, name, kind, lifecycle, category, vendor, technology, platformArchetype, shared, owner } =
    element
  const { certainty, ratings, lifecycleDates, successorId, parentId, order, lane, outside } = element
  // The text itself is not told, only whether there is one, and a description of nothing but
  // spaces counts as none.
  const { partyId, unitTypeId, scopes, description = '' } = element
  // Only an application can have a unit as owner here. The ownerUnit key is added beside owner,
  // not in its place, and is absent for other kinds.
  const ownedBy = kind === 'application' ? applicationOwner(element) : undefined
  return {
    id,
    name,
    kind,
    lifecycle,
    category,
    vendor,
    technology,
    platformArchetype,
    shared,
    owner,
    ...(ownedBy?.kind === 'unit' && { ownerUnit: namedIn(view)(ownedBy.unitId) }),
    certainty,
    ratings,
    lifecycleDates,
    successorId,
    parentId,
    order,
    lane,
    outside,
    partyId,
    unitTypeId,
    scopes,
    hasDescription: description.trim() !== '',
  }
}

/** Tells of lines; `datedBy` knows which plan gave one its days. */
export function connectionLines(
  view: Known,
  datedBy?: ReadonlyMap<string, { readonly planId: string; readonly plan: string }>,
) {
  // The grouping is built once, before the returned function runs, so a long list does not search
  // all relations for each line. It relies on each id in the order being present in relations.
  const { relations, order } = view.model
  // Keyed by the line that is refined: if r2 and r3 both refine r1, then r1 maps to r2 and r3 in
  // model order. A line that refines none is in no group.
  const refining = grouped(
    order.relations.map((id) => relations.get(id)!),
    ({ refines }) => (refines === undefined ? [] : [refines]),
  )
  const named = namedIn(view)
  const ends = ({ id, sourceId, targetId }: Relation) => ({
    id,
    sourceId,
    source: named(sourceId).name,
    targetId,
    target: named(targetId).name,
  })
  // Refinements stays undefined for a line that none refines. The plan's id and label are spread
  // in last, and only for a line that datedBy knows.
  return (relation: Relation): object => {
    const { id, type, label, protocol, technology, isBidirectional, validFrom, validUntil } = relation
    const { certainty, mode, refines } = relation
    return {
      ...ends(relation),
      type,
      label,
      protocol,
      technology,
      isBidirectional,
      validFrom,
      validUntil,
      certainty,
      mode,
      refines,
      refinements: refining
        .get(id)
        ?.map((row) => ({ ...ends(row), protocol: row.protocol, technology: row.technology })),
      ...datedBy?.get(id),
    }
  }
}

/**
 * Expects the working diagram, whose members are a set. The element, level and links are told for
 * drawings only.
 */
export function diagramLine(view: Diagram, activeDiagramId: string): object {
  const { id, name, kind, applicationElementId, members, elementId, c4Level, drawing } = view
  // Several links may lead to the same element, so the set below tells each target once. Without a
  // drawing the links are undefined, and the set of that is empty.
  const links = drawing?.links.map((link) => link.elementId)
  return {
    id,
    name,
    kind,
    applicationElementId,
    elements: members.size,
    ...(kind === 'drawing' && { elementId, c4Level, pointsAt: [...new Set(links)] }),
    active: id === activeDiagramId,
  }
}

/** Who lives by a decision: a group of scopes, one application, or the landscape of its scope. */
export function decisionReach({ subjectId }: Decision, isFromAbove: boolean) {
  // Comes first on purpose: a decision from above is told as group even when it has a subject.
  // Otherwise the subject alone decides.
  if (isFromAbove) return 'group'
  return subjectId === undefined ? 'landscape' : 'application'
}

/**
 * Scope here is the reach, one of three words, and not a path in the tree.
 */
export function decisionLine(decision: Decision, isFromAbove: boolean): object {
  const { id, number, title, status, date, subjectId } = decision
  const scope = decisionReach(decision, isFromAbove)
  return { id, label: formatAdrNumber(number), title, status, date, scope, subjectId }
}
