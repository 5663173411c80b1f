import { isDay } from '#renderer/model/kinds/storedDays.ts'
import type { Transition } from '#renderer/model/kinds/transition.ts'
import { elementsWithRole } from '#renderer/model/plans/planElements.ts'

import type { TrackedElement } from './roadmapOf.ts'

/** The time in which a plan runs the old and the new side by side. */
export function shadowRunOf(
  held: ReadonlyMap<string, Pick<TrackedElement, 'lifecycleDates'>>,
  plan: Pick<Transition, 'elements'>,
): { readonly from: string; readonly to: string } | undefined {
  const first = (role: 'introduces' | 'retires', phase: 'live' | 'retired') =>
    elementsWithRole(plan, role)
      .map((id) => held.get(id)?.lifecycleDates?.[phase])
      .filter(isDay)
      .toSorted()[0]
  const from = first('introduces', 'live')
  const to = first('retires', 'retired')
  return from !== undefined && to !== undefined && from < to ? { from, to } : undefined
}
