import type { AspectColumn, StoredDiagram } from '#renderer/model/boards/diagram.ts'
import { isDay } from '#renderer/model/days/storedDays.ts'
import type { Element } from '#renderer/model/elements/element.ts'
import { DATED_PHASES, LIFECYCLE_ORDER, type LifecyclePhase } from '#renderer/model/elements/lifecycle.ts'
import { type ElementLookup, isContainerOf } from '#renderer/model/relations/landings.ts'
import type { Relation } from '#renderer/model/relations/relation.ts'
import { relationLiveAt } from '#renderer/model/relations/relationLiveAt.ts'

const NO_COLUMNS: readonly AspectColumn[] = []

/** The columns of status marks that the cards of a board show. */
export function aspectConfigFor({ aspectConfig, showAspects }: StoredDiagram): readonly AspectColumn[] {
  return showAspects === false ? NO_COLUMNS : (aspectConfig ?? NO_COLUMNS)
}

/** The recorded phase, held between the last phase whose day has come and the next whose day has not. */
export function phaseAt({ lifecycle, lifecycleDates = {} }: Element, day: string): LifecyclePhase {
  const place = (phase: LifecyclePhase | undefined) => (phase ? LIFECYCLE_ORDER.indexOf(phase) : -1)
  const dated = DATED_PHASES.filter((phase) => isDay(lifecycleDates[phase]))
  const begun = place(dated.findLast((phase) => lifecycleDates[phase]! <= day))
  const next = place(dated.find((phase) => lifecycleDates[phase]! > day))
  const held = next < 0 ? place(lifecycle) : Math.min(place(lifecycle), next - 1)
  return LIFECYCLE_ORDER[Math.max(begun, held)]!
}

export function isGoneOn(element: Element, day: string): boolean {
  return phaseAt(element, day) === 'retired'
}

/** A container of another application is drawn as that application. */
export function hoistedEnd(
  elements: ElementLookup,
  { kind, applicationElementId: subject }: StoredDiagram,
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
  { kind, applicationElementId: subject }: StoredDiagram,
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

/** Whether a line is there on a day; one without days of its own has those of the interface that it refines. */
export function windowsOn(relations: readonly Relation[], day: string): (relation: Relation) => boolean {
  const byId = new Map(relations.map((relation) => [relation.id, relation]))
  return (relation) => {
    const hasDays = isDay(relation.validFrom) || isDay(relation.validUntil)
    const refined = relation.refines === undefined ? undefined : byId.get(relation.refines)
    return relationLiveAt(hasDays ? relation : (refined ?? relation), day)
  }
}
