import type { StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { type Command, transaction } from '#renderer/model/commands/command.ts'
import { claimKey } from '#renderer/model/lists/ids.ts'
import type { Model, StoredModel } from '#renderer/model/lists/workingModel.ts'
import { containersOf, isFlow } from '#renderer/model/relations/landings.ts'

import { acceptImplied, impliedInterfaces } from './impliedInterfaces.ts'

/** The board inside an application. */
export function findContainerDiagram(
  { diagrams }: Pick<StoredModel, 'diagrams'>,
  applicationId: string,
): StoredDiagram | undefined {
  return diagrams.find(
    ({ kind, applicationElementId }) => kind === 'container' && applicationElementId === applicationId,
  )
}

/** A first board of the inside of an application, to be laid out when it is opened. */
export function seedContainerDiagram(
  model: StoredModel,
  applicationId: string,
  { id, name }: { readonly id: string; name(application: string): string },
): StoredDiagram | undefined {
  const application = model.elements.find((element) => element.id === applicationId)
  return (
    application && {
      id,
      kind: 'container',
      name: name(application.name),
      applicationElementId: applicationId,
      members: containerDiagramMembers(model, applicationId).map((memberId) => ({ id: memberId })),
      geometry: { nodes: [], needsLayout: true },
    }
  )
}

/** The application, its containers, and whatever speaks with any of these. */
export function containerDiagramMembers(
  { elements, relations }: StoredModel,
  applicationId: string,
): readonly string[] {
  const byId = new Map(elements.map((element) => [element.id, element]))
  const inside = new Set([applicationId, ...containersOf(elements, applicationId).map(({ id }) => id)])
  const context = relations.filter(isFlow).flatMap(({ sourceId, targetId }) => {
    if (inside.has(sourceId) === inside.has(targetId)) return []
    const end = byId.get(inside.has(sourceId) ? targetId : sourceId)
    const shown = end?.kind === 'component' ? end.parentId : end?.id
    return shown !== undefined && byId.has(shown) ? [shown] : []
  })
  return [...new Set([...inside, ...context])]
}

/**
 * Takes the inside of an application away with its containers. The interfaces that only the lines of those showed
 * are written down first, or they would be lost.
 */
export function removeContainerDiagram(model: Model, diagramId: string): Command | undefined {
  const board = model.diagrams.get(diagramId)
  if (board?.kind !== 'container') return undefined
  const remove = { type: 'diagram.delete', id: diagramId }
  const subject = board.applicationElementId
  const containers =
    subject === undefined ? [] : containersOf([...model.elements.values()], subject).map(({ id }) => id)
  if (containers.length === 0) return remove

  const taken = new Set([...model.order.elements, ...model.order.relations, ...model.order.diagrams])
  const going = new Set(containers)
  const accepted = impliedInterfaces(model)
    .filter(({ relations }) =>
      relations.some(({ sourceId, targetId }) => going.has(sourceId) || going.has(targetId)),
    )
    .map((implied) => acceptImplied(implied, claimKey('interface', taken), model))
  return transaction([...accepted, ...containers.map((id) => ({ type: 'element.delete', id })), remove])
}
