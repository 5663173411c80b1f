import type { Command } from '#renderer/model/commands/command.ts'
import type { ProblemOffer } from '#renderer/shell/notices/problemOffer.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Translate } from '#shared/words/interpolate.ts'

export interface NoticesGiven {
  readonly notify: Notify
  readonly s: Translate
  readonly problem?: ProblemOffer | undefined
}

/** What a person hears of the changes to an open scope; `now` answers for this moment. */
export function sessionNotices(now: () => NoticesGiven) {
  function refuse(severity: 'error' | 'warning', where: string, key: string, command?: Command): undefined {
    const { notify, s, problem } = now()
    notify(s(key), severity, problem?.({ where, key, ...(command && { command: command.type }) }))
  }

  return {
    refused: (where: string, key: string, command?: Command) => refuse('error', where, key, command),
    readOnly: (command?: Command) => refuse('warning', 'session.readOnly', 'shell.readOnlyRefused', command),
    /** The newest step cannot be undone, for this reason. */
    barred: (key: string) => now().notify(now().s(key), 'warning'),
    /** Others have gone on with what was undone or repeated, and theirs stays. */
    passed: () => now().notify(now().s('shell.changedSince'), 'info'),
    /** These boards went with the element that was removed. */
    boardsWent([name, ...others]: readonly string[]) {
      if (name === undefined) return
      const { notify, s } = now()
      const count = others.length + 1
      notify(count === 1 ? s('shell.orphanOne', { name }) : s('shell.orphanOther', { count }))
    },
    viewDeleted: (name: string, who = '') =>
      now().notify(now().s('shell.viewDeletedBy', { who, name }), 'info'),
  }
}
