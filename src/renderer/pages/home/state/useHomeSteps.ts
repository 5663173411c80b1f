import { useMemo, useState } from 'react'

import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { countWrite } from '#renderer/model/repositories/countWrite.ts'
import { nodesOf } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { HomeStep } from '#renderer/shell/parts/shellParts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { messageFor, ShellError } from '#shared/words/shellError.ts'

interface StepsGiven {
  readonly scopes: ScopeRepository
  readonly notify: Notify
  readonly failed: Failed
  readonly s: Translate
  treeChanged(): void
}

/** The changes made from the homes of this source, which no session keeps, and the way back from each. */
export interface HomeSteps {
  keep(step: HomeStep): void
  takeBack(step: HomeStep): Promise<void>
  /** Says why a change was not made. */
  tell(where: string, cause: unknown): void
  /** Takes the newest change back; absent while there is none, or one is being taken back. */
  readonly undo?: { readonly can: true; readonly name: string; run(): void }
}

export function useHomeSteps(given: StepsGiven): HomeSteps {
  const [steps, setSteps] = useState<readonly HomeStep[]>([])
  const [working, work] = useState(false)
  const latest = useLatest(given)

  const acts = useMemo(() => {
    function tell(where: string, cause: unknown) {
      const { notify, failed, s } = latest.current
      const isAnswered = cause instanceof ShellError && refusalOf(cause) === undefined
      if (isAnswered) notify(messageFor(cause, s), 'error')
      else failed(where, cause, 'shell.notKept')
    }
    return {
      tell,
      keep: (step: HomeStep) => setSteps((held) => [...held, step]),
      async takeBack(step: HomeStep) {
        const { scopes, notify, s, treeChanged } = latest.current
        work(true)
        try {
          const { root } = await scopes.tree()
          const scope = nodesOf(root).find(({ id }) => id === step.scope)
          let isPassed = false
          const write =
            scope &&
            changeScope(scopes, scope.address, (now) => {
              const back = step.back(now)
              isPassed = back === undefined
              return back
            })
          const isThere = write && (await countWrite(scopes, write))
          // Of a scope that is gone too: kept, it would stand before all earlier steps for good.
          setSteps((held) => held.filter((each) => each !== step))
          if (!isThere) throw new ShellError('shell.scopeGone')
          if (isPassed) throw new ShellError('shell.undoPassed')
          treeChanged()
          // It may have been made in another scope than the one on the screen.
          notify(s('org.undone', { scope: scope.name, what: step.name }), 'info')
        } catch (cause) {
          tell('organisation.undo', cause)
        } finally {
          work(false)
        }
      },
    }
  }, [latest])

  const { takeBack } = acts
  const newest = working ? undefined : steps.at(-1)
  const undo = useMemo(
    () => newest && { can: true as const, name: newest.name, run: () => void takeBack(newest) },
    [newest, takeBack],
  )
  return { ...acts, ...(undo && { undo }) }
}
