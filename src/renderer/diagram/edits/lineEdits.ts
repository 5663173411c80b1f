import { routeWithSides } from '#renderer/geometry/lineRoutes.ts'
import type { FixedSides } from '#renderer/geometry/sides.ts'
import { routeLedTo } from '#renderer/model/boards/followedRoutes.ts'
import type { Patch } from '#renderer/model/commands/recordChanges.ts'
import { newLine } from '#renderer/model/elements/landings.ts'
import { partsLetGo } from '#renderer/model/elements/partsLetGo.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'

import type { BoardEdit, OpenBoard } from './boardEdit.ts'
import { EMPTY_SELECTION, selectConnection } from './boardSelection.ts'
import { changedRoute } from './storedRoutes.ts'

export type LineEnds = Pick<Relation, 'sourceId' | 'targetId'>

export function connect(
  { model, diagram, ids }: OpenBoard,
  { sourceId, targetId }: LineEnds,
  sides?: FixedSides,
): (BoardEdit & { readonly lineId: string }) | undefined {
  const elements = recordsById(model.elements)
  if (sourceId === targetId || !elements.has(sourceId) || !elements.has(targetId)) return undefined

  const line = newLine({ id: ids.connection(), sourceId, targetId }, model.relations, elements)
  return {
    commands: [
      { type: 'relation.create', relation: line },
      ...changedRoute(diagram, routeWithSides(undefined, line.id, sides ?? {})),
    ],
    movesThings: true,
    selection: selectConnection(line.id),
    lineId: line.id,
  }
}

export function reconnect(
  open: OpenBoard,
  id: string,
  { sourceId, targetId }: LineEnds,
  sides?: FixedSides,
): BoardEdit | undefined {
  const { model, diagram } = open
  const line = model.relations.find((relation) => relation.id === id)
  if (sourceId === targetId || !line) return undefined
  const ends = { sourceId, targetId }
  return {
    commands: [
      { type: 'relation.update', id, patch: ends },
      ...partsLetGo(model, { ...line, ...ends }),
      ...changedRoute(diagram, routeLedTo(open, line, ends, sides)),
    ],
    movesThings: true,
  }
}

export function updateConnections(
  model: StoredModel,
  ids: readonly string[],
  patch: Patch<Relation>,
): BoardEdit | undefined {
  const changing = model.relations.filter(({ id }) => ids.includes(id))
  if (changing.length === 0) return undefined
  const turnsOneWay = patch.isBidirectional === false
  return {
    commands: [
      ...changing.map(({ id }) => ({ type: 'relation.update', id, patch })),
      ...(turnsOneWay
        ? changing.flatMap((line) => partsLetGo(model, { ...line, isBidirectional: false }))
        : []),
    ],
  }
}

export function deleteConnection({ relations }: StoredModel, id: string): BoardEdit | undefined {
  if (!relations.some((relation) => relation.id === id)) return undefined
  return { commands: [{ type: 'relation.delete', id }], movesThings: true, selection: EMPTY_SELECTION }
}
