import { isStandIn } from '#renderer/model/elements/standIns.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import { datesInOrder } from '#renderer/model/kinds/lifecycle.ts'
import { recordsById } from '#renderer/model/kinds/remembered.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { goesLiveWith, type Replacement, retirementDates } from '#renderer/model/plans/replacementCommands.ts'
import { byName } from '#shared/order.ts'

/** What a person has said so far of how an application is replaced. */
export interface ReplacementDraft {
  readonly arrives: 'new' | 'existing'
  /** Of the new application. */
  readonly name: string
  readonly existing: string
  /** The old one retires, or stays and changes. */
  readonly shape: 'goes' | 'stays'
  /** Further applications that retire with it. */
  readonly also: readonly string[]
  readonly shadowFrom: string
  readonly cutover: string
}

export type ReplacementSeed = Omit<Replacement, 'words'>

/** The applications that may take over, by name. */
export function successorsFor(
  elements: readonly Element[],
  subjectId: string,
  { also }: ReplacementDraft,
): readonly Element[] {
  return elements
    .filter(({ id, kind }) => kind === 'application' && id !== subjectId && !also.includes(id))
    .toSorted((one, other) => byName(one.name, other.name))
}

/** Those that may retire along. The days of one that another scope keeps are that scope's to say. */
export function retirableWith(
  elements: readonly Element[],
  subjectId: string,
  draft: ReplacementDraft,
): readonly Element[] {
  const successorId = draft.arrives === 'existing' ? draft.existing : undefined
  return successorsFor(elements, subjectId, draft).filter(
    (element) => !isStandIn(element) && element.id !== successorId,
  )
}

export function runsBackwards({ shadowFrom, cutover }: ReplacementDraft): boolean {
  return isDay(shadowFrom) && isDay(cutover) && cutover < shadowFrom
}

/** What is to be written, once all of it is said. */
export function seedOf(subjectId: string, draft: ReplacementDraft): ReplacementSeed | undefined {
  const { arrives, existing, shape, also, shadowFrom, cutover } = draft
  const name = draft.name.trim()
  // It may have been chosen to retire along while the successor was to be a new one.
  const isNamed = arrives === 'new' ? name !== '' : existing !== '' && !also.includes(existing)
  if (!isNamed || !isDay(shadowFrom) || !isDay(cutover) || runsBackwards(draft)) return undefined
  return {
    from: [
      { elementId: subjectId, role: shape === 'goes' ? 'retires' : 'changes' },
      ...also.map((elementId) => ({ elementId, role: 'retires' as const })),
    ],
    to: arrives === 'new' ? { name } : { elementId: existing },
    shadowFrom,
    cutover,
  }
}

/** Whether all lifecycles would still run forwards; otherwise nothing of it could be written. */
export function lifecyclesHold(
  elements: readonly Element[],
  { from, to, shadowFrom, cutover }: ReplacementSeed,
): boolean {
  const held = recordsById(elements)
  const retiring = from
    .filter(({ role }) => role === 'retires')
    .map(({ elementId }) => retirementDates(held.get(elementId), shadowFrom, cutover))
  const successor = 'elementId' in to ? held.get(to.elementId) : undefined
  const arriving =
    successor && goesLiveWith(successor) ? [{ ...successor.lifecycleDates, live: shadowFrom }] : []
  return [...retiring, ...arriving].every(datesInOrder)
}
