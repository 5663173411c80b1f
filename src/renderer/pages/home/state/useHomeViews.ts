import { useMemo, useState } from 'react'

import type { Command } from '#renderer/model/commands/command.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { holdWrite } from '#renderer/model/repositories/holdWrite.ts'
import { nodesOf, type ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { messageFor, ShellError } from '#shared/words/shellError.ts'

import { type ViewChange, viewDeleted, viewRenamed } from './viewChanges.ts'

type View = Pick<StoredDiagram, 'id' | 'kind' | 'name'>

interface ViewsGiven {
  readonly scopes: ScopeRepository
  readonly notify: Notify
  readonly failed: Failed
  readonly s: Translate
  treeChanged(): void
  /** Told once a view bears another name. */
  renamed(scope: string, id: string, name: string): void
}

/** What the home does to the views that it lists, and how that is taken back. */
export interface HomeViews {
  readonly asked?: { readonly kind: 'delete' | 'rename'; readonly path: string; readonly view: View }
  ask(asked: HomeViews['asked']): void
  remove(path: string, view: View): void
  rename(path: string, view: View, name: string): void
  /** Takes the newest change back; absent while there is none, or one is being taken back. */
  readonly undo?: { readonly can: true; readonly name: string; run(): void }
}

/** The scope is named by its id, since it may be moved before the change is taken back. */
interface Step {
  readonly scope: string
  readonly name: string
  readonly back: readonly Command[]
}

export function useHomeViews(given: ViewsGiven): HomeViews {
  const [asked, ask] = useState<HomeViews['asked']>()
  const [steps, setSteps] = useState<readonly Step[]>([])
  const [working, work] = useState(false)
  const latest = useLatest(given)

  const acts = useMemo(() => {
    function failedAt(where: string, cause: unknown) {
      const { notify, failed, s } = latest.current
      const isAnswered = cause instanceof ShellError && refusalOf(cause) === undefined
      if (isAnswered) notify(messageFor(cause, s), 'error')
      else failed(where, cause, 'shell.notKept')
    }

    /** Answers the way back; nothing where there was nothing to change. */
    async function change(path: string, name: string, make: (read: ScopeSnapshot) => ViewChange | undefined) {
      const { scopes, treeChanged } = latest.current
      let made: ViewChange | undefined
      const scope = await holdWrite(
        scopes,
        changeScope(scopes, path, (read) => {
          made = make(read)
          return made?.forward
        }),
      )
      if (!scope) throw new ShellError('shell.scopeGone')
      if (!made) return undefined
      const step: Step = { scope: scope.id, name, back: made.back }
      setSteps((held) => [...held, step])
      treeChanged()
      return step
    }

    async function takeBack(step: Step) {
      const { scopes, treeChanged } = latest.current
      work(true)
      try {
        const { root } = await scopes.tree()
        const at = nodesOf(root).find(({ id }) => id === step.scope)?.address
        const write = at === undefined ? undefined : changeScope(scopes, at, () => step.back)
        if (!write || !(await holdWrite(scopes, write))) throw new ShellError('shell.scopeGone')
        setSteps((held) => held.filter((each) => each !== step))
        treeChanged()
      } catch (cause) {
        failedAt('organisation.undoView', cause)
      } finally {
        work(false)
      }
    }

    return {
      ask,
      takeBack,
      remove(path: string, { id, name }: View) {
        const { notify, s } = latest.current
        ask(undefined)
        change(path, s('org.undoDeleteView', { name }), (read) => viewDeleted(read, id)).then(
          (step) => {
            const undo = { onPress: () => void (step && takeBack(step)) }
            notify(s('common.deleted', { name }), 'success', { undo })
          },
          (cause: unknown) => failedAt('organisation.deleteBoard', cause),
        )
      },
      rename(path: string, view: View, name: string) {
        const { renamed, s } = latest.current
        ask(undefined)
        const label = s('org.undoRenameView', { name: view.name })
        change(path, label, (read) => viewRenamed(read, view.id, name)).then(
          (step) => step && renamed(path, view.id, name),
          (cause: unknown) => failedAt('organisation.renameView', cause),
        )
      },
    }
  }, [latest])

  const { takeBack, ...others } = acts
  const newest = working ? undefined : steps.at(-1)
  const undo = useMemo(
    () => newest && { can: true as const, name: newest.name, run: () => void takeBack(newest) },
    [newest, takeBack],
  )
  return { ...others, ...(asked && { asked }), ...(undo && { undo }) }
}
