import type { UnitType } from '#renderer/model/kinds/unitType.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { nameIn } from '../operatingModel.ts'

/** Where units of a type may sit. */
export function placeOf(
  { top, within }: Pick<UnitType, 'top' | 'within'>,
  types: readonly Pick<UnitType, 'id' | 'name'>[],
  t: Translate,
): string {
  const places = [
    ...(top ? [t('operating.atTheTop')] : []),
    ...within.map((id) => t('operating.sitsInType', { type: nameIn(types, id) })),
  ]
  return places.join(', ') || t('operating.nowhere')
}
