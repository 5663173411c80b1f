import { routeCommands } from '#renderer/model/boards/routeCommands.ts'
import type { RefusalKey } from '#renderer/model/commands/command.ts'
import { partsLetGo } from '#renderer/model/elements/partsLetGo.ts'
import { relationRefusal } from '#renderer/model/elements/relationRefusals.ts'
import { routeFor } from '#renderer/model/kinds/boardRoutes.ts'
import type { RouteRow } from '#renderer/model/kinds/diagram.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { given } from '#shared/given.ts'

import type { BoardEdit } from './boardEdit.ts'

/** Turns a line round, and its bends on every board, which are told from its beginning to its end. */
export function turnConnection(model: StoredModel, id: string): BoardEdit | undefined {
  const line = model.relations.find((relation) => relation.id === id)
  if (!line || turnRefusal(model, line)) return undefined
  const routes = model.diagrams.flatMap((diagram) => {
    const route = routeFor(diagram, id)
    return route ? routeCommands(diagram.id, [routeTurned(route)]) : []
  })
  const turned = endsTurned(line)
  return {
    commands: [
      { type: 'relation.update', id, patch: turned },
      ...partsLetGo(model, { ...line, ...turned }),
      ...routes,
    ],
  }
}

/** Why the ends of a line cannot change places: a part of an interface runs the same way as that. */
export function turnRefusal(model: StoredModel, line: Relation): RefusalKey | undefined {
  return relationRefusal(fromArrays(model), { ...line, ...endsTurned(line) }, line)
}

function endsTurned({ sourceId, targetId }: Relation): Pick<Relation, 'sourceId' | 'targetId'> {
  return { sourceId: targetId, targetId: sourceId }
}

function routeTurned({ sourceSide, targetSide, waypoints, ...route }: RouteRow): RouteRow {
  const sides = given({ sourceSide: targetSide, targetSide: sourceSide })
  return { ...route, ...sides, waypoints: waypoints.toReversed() }
}
