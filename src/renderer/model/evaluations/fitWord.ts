import type { Translate } from '#shared/words/interpolate.ts'

import { type Fit, percent } from './blockFit.ts'

/** A solution's fit in a word or a number; a dash where nothing is needed. */
export function fitWord({ fit, failsMust }: Pick<Fit, 'failsMust' | 'fit'>, t: Translate): string {
  if (failsMust.length > 0) return t('blocks.failsMust')
  return fit === undefined ? '—' : t('blocks.percent', { value: percent(fit) })
}
