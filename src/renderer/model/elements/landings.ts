import type { DiagramDefinition } from '../kinds/diagram.ts'
import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'

/*
 * An interface is a line between two applications. A landing is a line of its own that refines it: it starts or
 * ends at a container of one of them.
 */

/** The elements that this scope holds, by id. */
export interface ElementLookup {
  get(id: string): Pick<Element, 'kind' | 'parentId'> | undefined
}

type Ends = Pick<Relation, 'sourceId' | 'targetId'>

export type LandingGesture =
  | { readonly kind: 'land'; readonly interfaceId: string; readonly containerId: string }
  | { readonly kind: 'move'; readonly containerId: string }
  | { readonly kind: 'unland' | 'reconnect' | 'none' }

export function isFlow({ type }: Pick<Relation, 'type'>): boolean {
  return type === 'flow'
}

export function isContainerLine(relation: Ends & Pick<Relation, 'type'>, elements: ElementLookup): boolean {
  const isComponent = (id: string) => elements.get(id)?.kind === 'component'
  return isFlow(relation) && (isComponent(relation.sourceId) || isComponent(relation.targetId))
}

export function isContainerOf(elements: ElementLookup, id: string, applicationId: string): boolean {
  const element = elements.get(id)
  return element?.kind === 'component' && element.parentId === applicationId
}

export function containersOf(elements: readonly Element[], applicationId: string): Element[] {
  return elements.filter(({ kind, parentId }) => kind === 'component' && parentId === applicationId)
}

export function refinementsOf(relations: readonly Relation[], interfaceId: string): Relation[] {
  return relations.filter(({ refines }) => refines === interfaceId)
}

export function protocolsOf(relations: readonly Relation[], interfaceId: string): string[] {
  return [...new Set(refinementsOf(relations, interfaceId).flatMap(({ protocol }) => protocol || []))]
}

/** The interfaces that a line between containers may refine. */
export function candidateInterfaces(
  relations: readonly Relation[],
  line: Pick<Relation, 'id' | 'sourceId' | 'targetId'>,
  elements: ElementLookup,
): Relation[] {
  const source = applicationAt(elements, line.sourceId)
  const target = applicationAt(elements, line.targetId)
  if (source === target) return []
  return relations.filter(
    (other) =>
      other.id !== line.id &&
      other.refines === undefined &&
      isFlow(other) &&
      !isContainerLine(other, elements) &&
      ((other.sourceId === source && other.targetId === target) ||
        (other.isBidirectional === true && other.sourceId === target && other.targetId === source)),
  )
}

/** A new line; one between containers is a part of the interface of their applications, where they have just one. */
export function newLine(
  ends: Ends & Pick<Relation, 'id'>,
  relations: readonly Relation[],
  elements: ElementLookup,
): Relation {
  const line = { ...ends, type: 'flow', isBidirectional: false } as const
  const interfaces = isContainerLine(line, elements) ? candidateInterfaces(relations, line, elements) : []
  const [only] = interfaces.length === 1 ? interfaces : []
  return { ...line, ...(only && { refines: only.id }) }
}

/** A container counts for its application. */
export function applicationAt(elements: ElementLookup, id: string): string {
  const element = elements.get(id)
  return (element?.kind === 'component' && element.parentId) || id
}

/** What it means that a person drags one end of a line elsewhere on the board of an application. */
export function landingGesture(
  { kind, applicationElementId: subject }: Pick<DiagramDefinition, 'kind' | 'applicationElementId'>,
  relation: Relation,
  ends: Ends,
  elements: ElementLookup,
): LandingGesture {
  const movesSource = ends.sourceId !== relation.sourceId
  const movesOne = movesSource !== (ends.targetId !== relation.targetId)
  if (kind !== 'container' || !subject || !isFlow(relation) || !movesOne) return { kind: 'reconnect' }

  const [from, to] = movesSource ? [relation.sourceId, ends.sourceId] : [relation.targetId, ends.targetId]
  const reachesContainer = isContainerOf(elements, to, subject)
  const isInterface = relation.refines === undefined && !isContainerLine(relation, elements)
  if (isInterface && from === subject) {
    return reachesContainer ? { kind: 'land', interfaceId: relation.id, containerId: to } : { kind: 'none' }
  }
  if (relation.refines === undefined || !isContainerOf(elements, from, subject)) return { kind: 'reconnect' }
  if (reachesContainer) return { kind: 'move', containerId: to }
  return { kind: to === subject ? 'unland' : 'none' }
}

/** The line that lands an interface of the subject on one of its containers. */
export function landingRow(
  { id: refines, sourceId, targetId, protocol, technology, isBidirectional }: Relation,
  { id, subjectId, containerId }: { readonly [end in 'id' | 'subjectId' | 'containerId']: string },
): Relation {
  const leaves = sourceId === subjectId
  return {
    id,
    type: 'flow',
    sourceId: leaves ? containerId : sourceId,
    targetId: leaves ? targetId : containerId,
    refines,
    ...(protocol !== undefined && { protocol }),
    ...(technology !== undefined && { technology }),
    ...(isBidirectional && { isBidirectional }),
  }
}

/** The end of a line that stands on a container of the subject. */
export function landedEnd(
  { sourceId, targetId }: Ends,
  subjectId: string,
  elements: ElementLookup,
): 'source' | 'target' | undefined {
  if (isContainerOf(elements, sourceId, subjectId)) return 'source'
  return isContainerOf(elements, targetId, subjectId) ? 'target' : undefined
}
