import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import type { Organisation, UnitElement } from '#renderer/model/kinds/organisation.ts'
import { organisationOn, unitsOn } from '#renderer/model/organisation/organisationOn.ts'
import { compareUnits, unitTypeRank } from '#renderer/model/organisation/ownOrder.ts'
import { unitsAbove, unitsBelow } from '#renderer/model/organisation/units.ts'
import { SCOPE_TRAIL_SEPARATOR } from '#renderer/model/scopes/scopeTrail.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { AT_THE_TOP } from './scopeChoices.ts'

interface ParentsOffered {
  readonly organisation: Organisation
  readonly day: string
  /** The units that are moved. */
  readonly unitIds: readonly string[]
  /** Under which they stand; nothing at the top. */
  readonly current: string | undefined
  /** Whether the type of a unit, or the top, suits what is moved. */
  fits(parentId: string | undefined): boolean
  readonly s: Translate
}

/** Where units can be moved to, what suits them first. What cannot be is listed with the reason. */
export function parentChoices(offered: ParentsOffered): readonly GroupedPickerOption[] {
  const { organisation, day, unitIds, current, fits, s } = offered
  const { units } = organisationOn(organisation, day)
  const names = new Map(units.map(({ id, name }) => [id, name]))
  const inside = new Set(unitIds.flatMap((id) => unitsBelow(units, id)))

  function refusal(id: string): string | undefined {
    if (unitIds.includes(id)) return s('unitMove.itself')
    if (inside.has(id)) return s('unitMove.inside')
    return id === (current ?? AT_THE_TOP) ? s('unitMove.current') : undefined
  }
  const choiceOf = (id: string, label: string, place?: string): GroupedPickerOption => {
    const refused = refusal(id)
    return {
      id,
      label,
      group: s(fits(id === AT_THE_TOP ? undefined : id) ? 'unitMove.fitting' : 'unitMove.misfitting'),
      note: refused ?? place,
      disabled: refused !== undefined,
    }
  }
  const placeOf = ({ id }: UnitElement) => {
    const above = unitsAbove(units, id).map((each) => names.get(each) ?? each)
    return above.length > 0
      ? s('common.pick.in', { name: above.toReversed().join(SCOPE_TRAIL_SEPARATOR) })
      : undefined
  }
  const choices = [
    choiceOf(AT_THE_TOP, s('unitMove.top')),
    ...unitsOn(organisation, day)
      .toSorted(compareUnits(unitTypeRank(organisation.unitTypes)))
      .map((unit) => choiceOf(unit.id, unit.name, placeOf(unit))),
  ]
  const fitting = s('unitMove.fitting')
  return [
    ...choices.filter(({ group }) => group === fitting),
    ...choices.filter(({ group }) => group !== fitting),
  ]
}
