import type { Translate } from '#shared/words/interpolate.ts'

import type { PrinciplesAccess } from '../principles/principlesAccess.ts'

/** Says where a principle is kept; nothing for one of the open scope. */
export function whence(
  { sourceOf, nameOfScope }: Pick<PrinciplesAccess, 'nameOfScope' | 'sourceOf'>,
  scope: string,
  t: Translate,
): string | undefined {
  const source = sourceOf(scope)
  if (source === 'here') return undefined
  return t(source === 'topic' ? 'principles.fromTopic' : 'principles.from', { scope: nameOfScope(scope) })
}
