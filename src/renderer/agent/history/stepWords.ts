import type { Translate } from '#shared/words/interpolate.ts'

import type { PastStep } from '../session/agentSession.ts'

/** What a step did, as the person reads it in the history. */
export function stepWords({ summary }: PastStep, translate: Translate): string {
  const { key, typeKey, name = '', count = 0, asOf = '', from = '', to = '' } = summary
  return translate(key, { name, count, asOf, from, to, type: typeKey ? translate(typeKey) : '' })
}
