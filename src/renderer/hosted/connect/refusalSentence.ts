import type { Translate } from '#shared/words/interpolate.ts'

import type { HandshakeRefusal } from './shakeHands.ts'

const FEEDBACK_HUB = 'feedbackHub'

const KEYS: ReadonlyMap<string, string> = new Map([
  [FEEDBACK_HUB, 'hosted.refused.feedbackHub'],
  ['auth', 'hosted.refused.auth'],
  ['core', 'hosted.refused.core'],
  ['format', 'hosted.refused.format'],
  ['notAnAddress', 'hosted.dialog.notAnAddress'],
  ['notAnEnvironment', 'hosted.refused.notAnEnvironment'],
  ['protocol', 'hosted.refused.protocol'],
])

/** Says why a server was not connected to: in its own words, where it has any. */
export function refusalSentence({ refused, sentence, status = 0 }: HandshakeRefusal, s: Translate): string {
  if (sentence && refused !== FEEDBACK_HUB) return sentence
  return s(KEYS.get(refused) ?? 'hosted.refused.unreachable', { status })
}
