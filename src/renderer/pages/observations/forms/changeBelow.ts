import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { CommitBelow } from '../commitWork.ts'

interface Telling {
  readonly notify: Notify
  readonly nameOfScope: (path: string) => string
  readonly t: Translate
}

const REFUSED: Readonly<Record<string, string>> = {
  readOnly: 'observation.belowReadOnly',
  refused: 'observation.belowRefused',
  'shell.scopeReadOnly': 'observation.belowNotYours',
}

/** Why a scope below did not take a change. */
function belowNotice(reason: string): string {
  if (reason.startsWith('command.')) return 'observation.belowRefused'
  return REFUSED[reason] ?? 'observation.belowNotMade'
}

/** Tells the person how a change of a scope below went, which they do not see on the screen. */
export function tellingBelow(change: CommitBelow, { notify, nameOfScope, t }: Telling): CommitBelow {
  return async (scope, work, refused = (why) => notify(why, 'error')) => {
    const said = { scope: nameOfScope(scope) }
    try {
      const landed = await change(scope, work)
      if (landed.ok) notify(t('observation.madeBelow', said), 'success')
      else refused(t(belowNotice(landed.reason), said))
      return landed
    } catch {
      refused(t('observation.belowNotMade', said))
      return { ok: false, reason: 'gone', scope }
    }
  }
}
