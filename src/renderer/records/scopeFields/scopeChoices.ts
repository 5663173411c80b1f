import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { runsOn } from '#renderer/model/kinds/inForce.ts'
import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import { isServable } from '#renderer/model/organisation/servedScopes.ts'
import { scopeTrail } from '#renderer/model/scopes/scopeTrail.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** The choice that places a unit under no other. */
export const AT_THE_TOP = ''

interface ScopesOffered {
  /** Paths. */
  readonly scopes: readonly string[]
  /** Those that the unit serves already. */
  readonly leave: readonly string[]
  nameOfScope(path: string): string
}

/** The scopes that a unit may come to serve. */
export function scopeChoices({ scopes, leave, nameOfScope }: ScopesOffered): readonly GroupedPickerOption[] {
  return scopes
    .filter((path) => isServable(path) && !leave.includes(path))
    .map((path) => ({ id: path, label: scopeTrail(path, nameOfScope) }))
}

/** What the person may not change stays in the list, and says so. */
export function pickableBy(
  choices: readonly GroupedPickerOption[],
  mayChange: (id: string) => boolean,
  s: Translate,
): readonly GroupedPickerOption[] {
  return choices.map((choice) =>
    choice.disabled || mayChange(choice.id)
      ? choice
      : { ...choice, disabled: true, note: s('common.pick.readOnly') },
  )
}

/** The unit types that are there on a day. */
export function unitTypeChoicesOf(
  unitTypes: readonly UnitType[],
  day: string,
): readonly Pick<UnitType, 'id' | 'name'>[] {
  return unitTypes.filter((type) => runsOn(type, day)).map(({ id, name }) => ({ id, name }))
}
