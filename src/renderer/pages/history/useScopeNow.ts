import { useMemo, useSyncExternalStore } from 'react'

import { apply } from '#renderer/model/allCommands/applyCommand.ts'
import type { Answer } from '#renderer/model/commands/command.ts'
import { recordsChanged } from '#renderer/model/differences/recordsChanged.ts'
import type { RestoreAnswer } from '#renderer/model/history/restoreCommand.ts'
import { stepWords } from '#renderer/model/history/stepWords.ts'
import { summariseCommands } from '#renderer/model/history/summariseCommands.ts'
import { fromArrays, type Model, storedForm, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { refusalKey, writeIn } from '#renderer/model/repositories/writeInScope.ts'
import { useHomeScope } from '#renderer/records/home/useHomeScope.ts'
import { useFrame, useFrameStore, useScopeUp } from '#renderer/shell/frame/usePlace.ts'
import type { HomeStep } from '#renderer/shell/parts/shellParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

/** The scope whose history is looked at, as it stands now: the open one, or the one whose home is up. */
export interface ScopeNow {
  readonly path: string
  readonly model: StoredModel
  readonly writable: boolean
  /** Parts of it did not read, and an earlier state can be put back over it whole. */
  readonly recovering: boolean
  /** Lands what is made of the model of this moment; answers nothing where it was refused, which has been told. */
  restore(make: (now: Model) => RestoreAnswer): Promise<RestoreAnswer | undefined>
}

export function useScopeNow(): ScopeNow | undefined {
  const open = useOpenScope()
  const home = useHomeNow()
  return open ?? home
}

function useOpenScope(): ScopeNow | undefined {
  const frame = useFrameStore()
  const scope = useFrame(frame, 'open')
  const session = useFrame(frame, 'session')
  const screen = useFrame(frame, 'screen')
  const { writable } = useParts()
  const activity = screen?.kind === 'workspace' ? screen.activity : undefined
  const model = useSyncExternalStore(activity?.onChange ?? NO_CHANGES, () => session?.indexed())

  return useMemo(() => {
    if (!scope || !session || !model) return undefined
    return {
      path: scope.path,
      model: storedForm(model),
      ...openTo(scope, writable(scope.path)),
      async restore(make) {
        const answer = make(session.indexed())
        return answer.ok && !session.dispatch(answer.command) ? undefined : answer
      },
    }
  }, [scope, session, model, writable])
}

const NO_CHANGES = () => () => {}

/** A scope of which parts did not read takes no change but an earlier state, put back over it whole. */
function openTo({ unreadable = [], later }: Pick<ScopeSnapshot, 'later' | 'unreadable'>, mayWrite: boolean) {
  const isUnread = unreadable.length > 0
  return { writable: mayWrite && !isUnread, recovering: mayWrite && isUnread && !later }
}

function useHomeNow(): ScopeNow | undefined {
  const path = useScopeUp()
  const { scopes } = useShell().repositories
  const { organisation, services, writable, writes } = useParts()
  const { failed, prefs, s, toasts } = services
  const scope = useHomeScope(path)
  if (!scope) return undefined

  async function restore(make: (now: Model) => RestoreAnswer): Promise<RestoreAnswer | undefined> {
    const made: RestoreAnswer[] = []
    const steps: HomeStep[] = []
    try {
      const written = await writeIn({ scopes, writable }, path, ({ id, model }) => {
        const now = fromArrays(model)
        const answer = make(now)
        made.push(answer)
        if (!answer.ok) return undefined
        const { command } = answer
        const applied = apply(now, command)
        const name = stepWords(summariseCommands([command], now), s, prefs.language)
        if (applied.ok) steps.push({ scope: id, name, back: backFrom(now, applied) })
        return [command]
      })
      if (written.ok) {
        const step = steps.at(-1)
        if (step) organisation.keepStep?.(step)
        writes.treeChanged()
      }
      const key = refusalKey(written)
      if (key === undefined) return made.at(-1)
      toasts.notify(s(key), 'warning')
    } catch (cause) {
      failed('organisation.restore', cause, 'group.saveFailed')
    }
    return undefined
  }
  return { path, model: scope.model, ...openTo(scope, writable(path)), restore }
}

/** What others have changed since stays. */
function backFrom(before: Model, { model, inverse }: Landed): HomeStep['back'] {
  const restored = recordsChanged(before, model)
  return (now) => {
    const since = recordsChanged(model, fromArrays(now.model))
    return restored.some((record) => since.some((other) => same(record, other))) ? undefined : [inverse]
  }
}

type Landed = Extract<Answer, { readonly ok: true }>
