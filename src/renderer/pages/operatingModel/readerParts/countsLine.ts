import type { Translate } from '#shared/words/interpolate.ts'
import { plural } from '#shared/words/translate.ts'

/** How much an operating model, or a library, holds. */
export function countsLine(t: Translate, types: number, roles: number, responsibilities: number): string {
  return [
    plural(t, { one: 'operating.unitTypesOne', other: 'operating.unitTypesOther' }, types),
    plural(t, { one: 'operating.rolesOne', other: 'operating.rolesOther' }, roles),
    plural(
      t,
      { one: 'operating.responsibilitiesOne', other: 'operating.responsibilitiesOther' },
      responsibilities,
    ),
  ].join(' · ')
}
