/*
 * Leads interfaces of the application that a container view is about to one of its containers, or
 * moves such a line to another container. Both edits first ask for the subject of the view, and
 * end without an edit when the view has none or the container is not its own. Landing adds a
 * relation beside the interface, which stays as it is, while moving changes the existing relation
 * through reconnect.
 */
import { routeLedTo } from '#renderer/model/boards/followedRoutes.ts'
import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import { isContainerOf, landedEnd, landingRow } from '#renderer/model/elements/landings.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { selectConnection } from './boardSelection.ts'
import { reconnect } from './lineEdits.ts'

/** Leads an interface of the board's application to one of its containers, by a line of its own. */
export function landInterface(
  open: OpenBoard,
  interfaceId: string,
  containerId: string,
): BoardEdit | undefined {
  const { model, diagram, ids } = open
  const landed = model.relations.find(({ id }) => id === interfaceId)
  const subjectId = subjectOf(open, containerId)
  if (!landed || !subjectId) return undefined

  const relation = landingRow(landed, { id: ids.connection(), subjectId, containerId })
  // Only an interface with a stored route on this board has a way to pass on. The new line takes
  // that route under its own id, and the interface's route is emptied, so the same way is not
  // stored twice.
  const route = routeFor(diagram, interfaceId) && routeLedTo(open, landed, relation)
  return {
    commands: [
      { type: 'relation.create', relation },
      ...(route
        ? routeCommands(diagram.id, [
            { ...route, relationId: relation.id },
            { relationId: interfaceId, waypoints: [] },
          ])
        : []),
    ],
    movesThings: true,
    selection: selectConnection(relation.id),
  }
}

export function moveLanding(open: OpenBoard, relationId: string, containerId: string): BoardEdit | undefined {
  const { model } = open
  const relation = model.relations.find(({ id }) => id === relationId)
  const subjectId = subjectOf(open, containerId)
  // Tells which end of the line lies at the subject's side. A line with no such end cannot be
  // moved, and neither can an unknown one.
  const end = relation && subjectId && landedEnd(relation, subjectId, recordsById(open.model.elements))
  if (!end) return undefined
  const { sourceId, targetId } = relation
  // The computed key replaces just the landed end: for target, targetId becomes the container and
  // sourceId stays.
  return reconnect(open, relationId, { sourceId, targetId, [`${end}Id`]: containerId })
}

/** The application that the board is about, when the container is one of its own. */
function subjectOf(open: OpenBoard, containerId: string): string | undefined {
  const { kind, applicationElementId: subject } = open.diagram
  if (kind !== 'container' || !subject) return undefined
  // Checked against the elements, so a container of another application gives undefined and the
  // callers stop.
  return isContainerOf(recordsById(open.model.elements), containerId, subject) ? subject : undefined
}
