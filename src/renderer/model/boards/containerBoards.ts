import { type Command, transaction } from '../commands/command.ts'
import { acceptImplied, impliedInterfaces } from '../elements/impliedInterfaces.ts'
import {
  applicationAt,
  containersOf,
  type ElementLookup,
  isContainerOf,
  isFlow,
} from '../elements/landings.ts'
import { isGoneOn } from '../elements/liveness.ts'
import type { DiagramDefinition, StoredDiagram } from '../kinds/diagram.ts'
import type { Relation } from '../kinds/relation.ts'
import { recordsById } from '../kinds/remembered.ts'
import { today } from '../kinds/storedDays.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { claimKey, idsIn } from '../lists/ids.ts'
import { isBoardKind } from './canvasKinds.ts'

type Subject = Pick<DiagramDefinition, 'kind' | 'applicationElementId'>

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
function containerDiagramMembers(
  { elements, relations }: Pick<StoredModel, 'elements' | 'relations'>,
  applicationId: string,
): readonly string[] {
  const byId = recordsById(elements)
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
export function removeContainerDiagram(model: StoredModel, diagramId: string): Command | undefined {
  const { elements, relations, diagrams } = model
  const board = diagrams.find(({ id }) => id === diagramId)
  if (board?.kind !== 'container') return undefined
  const remove = { type: 'diagram.delete', id: diagramId }
  const subject = board.applicationElementId
  const containers = subject === undefined ? [] : containersOf(elements, subject).map(({ id }) => id)
  // Two people may each have made one at the same time.
  const isShownElsewhere = diagrams.some(
    ({ id, kind, applicationElementId }) =>
      id !== diagramId && kind === 'container' && applicationElementId === subject,
  )
  if (containers.length === 0 || isShownElsewhere) return remove

  const byId = recordsById(elements)
  const taken = new Set(idsIn(model))
  const going = new Set(containers)
  const accepted = impliedInterfaces(relations, byId)
    .filter((implied) =>
      implied.relations.some(({ sourceId, targetId }) => going.has(sourceId) || going.has(targetId)),
    )
    .map((implied) => acceptImplied(implied, claimKey('interface', taken), (id) => byId.get(id)?.name ?? id))
  return transaction([...accepted, ...containers.map((id) => ({ type: 'element.delete', id })), remove])
}

/** A container of another application is drawn as that application. */
export function hoistedEnd(
  elements: ElementLookup,
  { kind, applicationElementId: subject }: Subject,
  id: string,
): string {
  const application = applicationAt(elements, id)
  return kind !== 'container' || !subject || application === subject ? id : application
}

/** The interfaces that a line to a placed container of the subject stands in for. */
export function landedInterfaces(
  relations: readonly Relation[],
  elements: ElementLookup,
  { kind, applicationElementId: subject }: Subject,
  placed: ReadonlySet<string>,
): ReadonlySet<string> {
  if (kind !== 'container' || !subject) return new Set()
  const isLanding = (id: string) => placed.has(id) && isContainerOf(elements, id, subject)
  return new Set(
    relations.flatMap(({ refines, sourceId, targetId }) =>
      refines !== undefined && (isLanding(sourceId) || isLanding(targetId)) ? [refines] : [],
    ),
  )
}

/** The boards that draw an element, each on its own day or else on the given one. */
export function boardsDrawing(
  { elements, diagrams }: Pick<StoredModel, 'diagrams' | 'elements'>,
  elementId: string,
  day = today(),
): readonly StoredDiagram[] {
  const element = elements.find(({ id }) => id === elementId)
  if (!element) return []
  return diagrams.filter(
    ({ kind, members, asOf }) =>
      isBoardKind(kind) && members.some(({ id }) => id === elementId) && !isGoneOn(element, asOf ?? day),
  )
}
