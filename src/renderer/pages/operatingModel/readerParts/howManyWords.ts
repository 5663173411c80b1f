import type { Slot } from '#renderer/model/kinds/reportingLine.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** For how many people a slot is. */
export function howManyWords({ min, max }: Pick<Slot, 'max' | 'min'>, t: Translate): string {
  if (max === undefined) {
    return min === 0 ? t('operating.manyAny') : t('operating.manyAtLeast', { count: min })
  }
  if (min === max) return t('operating.manyExactly', { count: max })
  return min === 0 ? t('operating.manyAtMost', { count: max }) : t('operating.manyBetween', { min, max })
}
