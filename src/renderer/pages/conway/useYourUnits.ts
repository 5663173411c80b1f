import { useMemo } from 'react'

import { runsOn } from '#renderer/model/kinds/inForce.ts'
import { organisationOn } from '#renderer/model/organisation/organisationOn.ts'
import { unitsAbove } from '#renderer/model/organisation/units.ts'
import type { UnitViews } from '#renderer/model/treeIndex/unitViewsHere.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

/** The units in which the person works on a day, with every unit above. */
export function useYourUnits({ at }: UnitViews, day: string): ReadonlySet<string> {
  const names = usePersonNames()
  return useMemo(() => {
    const { assignments, units } = organisationOn(at.organisation, day)
    const own = assignments.filter((each) => runsOn(each, day) && names.isMe(each.person))
    return new Set(own.flatMap(({ unitId }) => [unitId, ...unitsAbove(units, unitId)]))
  }, [at, day, names])
}
