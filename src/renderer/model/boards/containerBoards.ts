import { type ElementLookup, isContainerOf } from '../relations/landings.ts'
import type { Relation } from '../relations/relation.ts'
import type { DiagramDefinition } from './diagram.ts'

type Subject = Pick<DiagramDefinition, 'kind' | 'applicationElementId'>

/** A container of another application is drawn as that application. */
export function hoistedEnd(
  elements: ElementLookup,
  { kind, applicationElementId: subject }: Subject,
  id: string,
): string {
  if (kind !== 'container' || !subject) return id
  const element = elements.get(id)
  return element?.kind === 'component' && element.parentId && element.parentId !== subject
    ? element.parentId
    : id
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
