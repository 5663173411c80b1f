import { readOnce } from '#shared/readOnce.ts'

import { applicationOwner } from '../elements/applicationOwner.ts'
import { phaseAt } from '../elements/liveness.ts'
import type { Element } from '../kinds/element.ts'
import { DATED_PHASES } from '../kinds/lifecycle.ts'
import { isDay } from '../kinds/storedDays.ts'
import { grouped } from '../lists/grouped.ts'

/** An application as the Conway map reads it, from whichever scope. */
export interface ConwayApplication
  extends Pick<Element, 'id' | 'name' | 'partyId' | 'lifecycleDates'>, Partial<Pick<Element, 'lifecycle'>> {
  /** No unit owns it, but somebody is named. */
  readonly ownerNamed?: true
}

type Owned = Pick<ConwayApplication, 'partyId' | 'lifecycle' | 'lifecycleDates'>

export const conwayApplication = readOnce(
  ({
    id,
    name,
    lifecycle,
    lifecycleDates = {},
    ...said
  }: Pick<Element, 'id' | 'name' | 'partyId' | 'owner' | 'lifecycleDates'> & Owned): ConwayApplication => {
    const owner = applicationOwner(said)
    return {
      id,
      name,
      ...(owner.kind === 'unit' && { partyId: owner.unitId }),
      ...(owner.kind === 'named' && { ownerNamed: true }),
      ...(lifecycle !== undefined && lifecycle !== 'live' && { lifecycle }),
      ...(DATED_PHASES.some((phase) => isDay(lifecycleDates[phase])) && { lifecycleDates }),
    }
  },
)

/** Whether an application is in use on a day: no longer planned and not yet gone. */
export function applicationOn({ lifecycle = 'live', lifecycleDates }: Owned, day: string): boolean {
  const phase = phaseAt({ lifecycle, ...(lifecycleDates && { lifecycleDates }) }, day)
  return phase === 'live' || phase === 'retiring'
}

/** Counts the applications that a unit owns; with a day, those in use on it. */
export function ownsOf(applications: readonly Owned[]): (unitId: string, day?: string) => number {
  const byUnit = grouped(applications, ({ partyId }) => (partyId ? [partyId] : []))
  return (unitId, day) =>
    (byUnit.get(unitId) ?? []).filter((each) => day === undefined || applicationOn(each, day)).length
}
