import type { Translate } from '#shared/words/interpolate.ts'

import type { PropertyRowProps } from './PropertyRow.tsx'

type Source = Pick<PropertyRowProps, 'inherited' | 'mixed'>

/** Whether a value is the record's own, and not inherited or one of several. */
export function isOwn({ inherited = false, mixed }: Source): boolean {
  return mixed === undefined && inherited === false
}

export function notOwnWords(t: Translate, value: string, { inherited, mixed }: Source): string {
  if (mixed !== undefined) return t('kit.property.mixed', { count: mixed })
  if (typeof inherited === 'string') return t('kit.property.from', { value, source: inherited })
  return t('kit.property.fromAbove', { value })
}
