import { type EdgeRoute, hasPlacedContent } from '#renderer/geometry/lineRoutes.ts'
import { routeFor } from '#renderer/model/boards/boardRoutes.ts'
import type { RefusalKey } from '#renderer/model/commands/command.ts'
import { fromArrays, type StoredModel } from '#renderer/model/lists/workingModel.ts'
import type { Relation } from '#renderer/model/relations/relation.ts'
import { relationRefusal } from '#renderer/model/relations/relationRefusals.ts'
import { given } from '#shared/places/given.ts'

import type { CanvasMenuHost } from '../canvasMenu.ts'

/** Lets the label of a line find its own place again; bends and sides stay. */
export function releaseLabel(host: CanvasMenuHost, relationId: string): void {
  const stored = routeFor(host.diagram, relationId)
  if (!stored?.labelPosition) return
  const { labelPosition: _placed, ...route } = stored
  storeRoute(host, { ...route, source: hasPlacedContent(route) ? 'manual' : 'auto' })
}

/** Turns a line round, and its bends with it, which are told from its beginning to its end. */
export function turnLine(host: CanvasMenuHost, relationId: string): void {
  const { model, diagram, actions } = host
  const line = model.relations.find(({ id }) => id === relationId)
  if (!line || turnRefusal(model, line)) return
  const ends = endsTurned(line)

  // Two turns in a row begin at different ends, so that each stays a step of its own.
  const step = `turn:${relationId}:${line.sourceId}`
  actions.updateConnection(relationId, ends, step)
  const stored = routeFor(diagram, relationId)
  if (!stored) return
  const { sourceSide, targetSide, waypoints, ...route } = stored
  const sides = given({ sourceSide: targetSide, targetSide: sourceSide })
  storeRoute(host, { ...route, ...sides, waypoints: waypoints.toReversed() }, step)
}

/** Why the ends of a line cannot change places: a part of an interface runs the same way as that. */
export function turnRefusal(model: StoredModel, line: Relation): RefusalKey | undefined {
  return relationRefusal(fromArrays(model), { ...line, ...endsTurned(line) }, line)
}

function endsTurned({ sourceId, targetId }: Relation): Pick<Relation, 'sourceId' | 'targetId'> {
  return { sourceId: targetId, targetId: sourceId }
}

/** Stores a whole route, as the answer of a routing lands: in a step of its own, or in the newest one. */
function storeRoute({ actions }: CanvasMenuHost, route: EdgeRoute, amend?: string): void {
  actions.applyTidyResult(actions.beginRun(), { placements: [], edgeRoutes: [route], partial: true }, amend)
}
