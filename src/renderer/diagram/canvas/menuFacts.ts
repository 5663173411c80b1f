/*
 * Gathers from the model and the diagram what a menu needs to know about its target. targetFacts
 * picks the branch by the kind of target: an element, a line or a selection, each looked up afresh
 * by id. Facts that do not apply are left out as keys instead of being set to undefined, so a menu
 * can tell them by their absence. Nothing here changes the records.
 */
import { routeSides } from '#renderer/geometry/lineRoutes.ts'
import { containersOf, landedEnd } from '#renderer/model/elements/landings.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { placedNode } from '#renderer/model/kinds/placements.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { given } from '#shared/given.ts'

import { canChangeKind, changeableKinds } from '../edits/kindChange.ts'
import { turnRefusal } from '../edits/turnedLine.ts'
import type { CanvasMenuFacts, ConnectionFacts, ElementFacts } from '../menu/canvasMenu.ts'
import type { CanvasMenuTarget } from '../menu/canvasMenuContext.ts'
import { allowedKindsOn } from '../palette/allowedKindsOn.ts'

/** What the menu of a target has to know of the records behind it. */
export function targetFacts(
  model: StoredModel,
  diagram: StoredDiagram,
  target: CanvasMenuTarget,
): Pick<CanvasMenuFacts, 'connection' | 'element' | 'selection'> {
  switch (target.kind) {
    case 'node': {
      const element = elementFacts(model, diagram, target.elementId)
      return element ? { element } : {}
    }
    case 'edge':
    case 'edgeHandle': {
      // A line that is no longer in the model yields no facts instead of an error.
      const relation = model.relations.find(({ id }) => id === target.connectionId)
      return relation ? { connection: connectionFacts(model, diagram, relation) } : {}
    }
    case 'selection':
      return {
        selection: {
          elementCount: target.elementIds.length,
          ownCount: model.elements.filter(
            ({ id, ref }) => ref === undefined && target.elementIds.includes(id),
          ).length,
          landscapeCount: target.elementIds.filter((id) => standsInLandscape(diagram, id)).length,
        },
      }
    default:
      return {}
  }
}

function standsInLandscape(diagram: StoredDiagram, id: string): boolean {
  // Only a layer7 board counts here. On it a placed card without a zone stands in the landscape,
  // while an id that is not placed does not.
  const placement = diagram.kind === 'layer7' ? placedNode(diagram, id) : undefined
  return placement !== undefined && (placement.zone ?? 'landscape') === 'landscape'
}

function elementFacts(
  model: StoredModel,
  diagram: StoredDiagram,
  elementId: string,
): ElementFacts | undefined {
  const element = model.elements.find(({ id }) => id === elementId)
  if (!element) return undefined
  const { kind, lifecycle, iconKey, ref } = element
  // An element that is not placed on this board has neither zone nor group, and both keys are then
  // missing from the result.
  const { zone, group } = placedNode(diagram, elementId) ?? {}
  // Asked of each diagram to learn whether the element has a board of its own, and of the current
  // one to learn whether that is the board shown.
  const isAbout = (board: StoredDiagram) =>
    board.kind === 'container' && board.applicationElementId === elementId
  return {
    kind,
    lifecycle,
    ...(iconKey !== undefined && { iconKey }),
    ...(zone !== undefined && { zone }),
    ...(group !== undefined && { group }),
    hasContainerDiagram: model.diagrams.some(isAbout),
    standIn: ref !== undefined,
    isBoundaryApplication: isAbout(diagram),
    changeableKinds: changeableKinds(model, diagram, elementId),
    ...kindChangeRefusal(model, diagram, elementId),
  }
}

/** Why the element cannot become any of the other kinds that the board offers, if so. */
function kindChangeRefusal(
  model: StoredModel,
  diagram: StoredDiagram,
  elementId: string,
): Pick<ElementFacts, 'kindChangeRefusal'> {
  for (const kind of allowedKindsOn(diagram)) {
    const change = canChangeKind(model, diagram, elementId, kind)
    // Being of that kind already is no refusal worth showing, so that reason is passed over and
    // the loop goes on to the next kind.
    if (!change.ok && change.reason !== 'kindChange.sameKind') return { kindChangeRefusal: change.reason }
  }
  return {}
}

function connectionFacts(model: StoredModel, diagram: StoredDiagram, relation: Relation): ConnectionFacts {
  // A line without a stored route gets 0 waypoints and 'none'; a stored route that names no source
  // counts as 'manual'.
  const route = routeFor(diagram, relation.id)
  return {
    ...(relation.routing !== undefined && { routing: relation.routing }),
    isBidirectional: relation.isBidirectional ?? false,
    waypointCount: route?.waypoints.length ?? 0,
    hasLabelPosition: route?.labelPosition !== undefined,
    route: route ? (route.source ?? 'manual') : 'none',
    ...routeSides(route),
    ...given({ turnRefusal: turnRefusal(model, relation) }),
    ...landingFacts(model, diagram, relation),
  }
}

/** Where a line that touches the application of the board may land. */
function landingFacts(
  { elements }: StoredModel,
  { kind, applicationElementId: subject }: StoredDiagram,
  relation: Relation,
): Partial<ConnectionFacts> {
  // Only a container board that names its application has containers on which a line can land.
  if (kind !== 'container' || !subject) return {}
  const byId = new Map(elements.map((element) => [element.id, element]))
  const end = landedEnd(relation, subject, byId)
  // Both are needed: the line refines another, and one of its ends is found to have landed. That
  // end, 'source' or 'target', later picks sourceId or targetId as landedOn.
  const isLanding = relation.refines !== undefined && end !== undefined
  // A landing passes whatever its ends are; any other line must have the application itself at one
  // end.
  if (!isLanding && relation.sourceId !== subject && relation.targetId !== subject) return {}
  const landsOn = containersOf(elements, subject).map(({ id, name }) => ({ id, name }))
  return {
    ...(landsOn.length > 0 && { landsOn }),
    ...(isLanding && { isLanding, landedOn: relation[`${end}Id`] }),
  }
}
