import type { Translate } from '#shared/words/interpolate.ts'

import { heldBackKey } from '../olderServer/lackWords.ts'
import { BUILDS_ON, HELD_BACK, type Resolution, SCOPE_GONE, UNDER_ITSELF } from '../pending/conflict.ts'

/** Refusals that no choice changes. */
const FINAL: ReadonlyMap<string, string> = new Map([
  ['agent.readOnly', 'hosted.conflict.readOnly'],
  ['command.decisionLocked', 'command.decisionLocked'],
  ['command.unreadable', 'hosted.conflict.unreadable'],
  ['scope.newer', 'hosted.conflict.scopeNewer'],
  ['scope.unreadable', 'hosted.conflict.scopeUnreadable'],
  ['shell.scopeReadOnly', 'hosted.conflict.readOnly'],
  [SCOPE_GONE, SCOPE_GONE],
  [UNDER_ITSELF, UNDER_ITSELF],
])

const OPEN: ReadonlyMap<string, string> = new Map([
  ['command.overlap', 'hosted.settle.lost'],
  [BUILDS_ON, 'hosted.settle.buildsOn'],
])

type Refused = Pick<Resolution, 'command' | 'reason'>

export const isFinal = ({ reason }: Refused): boolean => reason === HELD_BACK || FINAL.has(reason)

/** The rights of the person stood in the way, and may be back. */
export const wasReadOnly = ({ reason }: Pick<Refused, 'reason'>): boolean =>
  FINAL.get(reason) === 'hosted.conflict.readOnly'

/** What stands in the way of a change that met no other one. */
export function inTheWay({ reason, command }: Refused, s: Translate): string {
  const key = reason === HELD_BACK ? heldBackKey(command) : (FINAL.get(reason) ?? OPEN.get(reason) ?? reason)
  const said = s(key)
  // A newer server may have reasons that this app has no words for.
  return said === key ? s('hosted.settle.notTaken') : said
}
