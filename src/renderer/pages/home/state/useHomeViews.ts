import { useMemo, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { countWrite, whenLanded } from '#renderer/model/repositories/countWrite.ts'
import type { ScopeSnapshot } from '#renderer/model/repositories/readScopes.ts'
import { refusalOf } from '#renderer/model/repositories/refusalTags.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { HomeStep } from '#renderer/shell/parts/shellParts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { ShellError } from '#shared/words/shellError.ts'

import type { HomeSteps } from './useHomeSteps.ts'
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
}

export function useHomeViews(
  given: ViewsGiven,
  { keep, takeBack, tell }: Pick<HomeSteps, 'keep' | 'takeBack' | 'tell'>,
): HomeViews {
  const [asked, ask] = useState<HomeViews['asked']>()
  const latest = useLatest(given)

  const acts = useMemo(() => {
    /** Answers the way back; nothing where there was nothing to change. */
    async function change(path: string, name: string, make: (read: ScopeSnapshot) => ViewChange | undefined) {
      const { scopes, treeChanged } = latest.current
      let made: ViewChange | undefined
      const scope = await countWrite(
        scopes,
        changeScope(scopes, path, (read) => {
          made = make(read)
          return made?.forward
        }),
      )
      if (!scope) throw new ShellError('shell.scopeGone')
      if (!made) return undefined
      const step: HomeStep = { scope: scope.id, name, back: made.back }
      keep(step)
      treeChanged()
      return step
    }

    return {
      ask,
      remove(path: string, { id, name }: View) {
        const { notify, s } = latest.current
        ask(undefined)
        change(path, s('org.undoDeleteView', { name }), (read) => viewDeleted(read, id)).then(
          (step) => {
            const undo = { onPress: () => void (step && takeBack(step)) }
            notify(s('common.deleted', { name }), 'success', { undo })
          },
          (cause: unknown) => tell('organisation.deleteBoard', cause),
        )
      },
      rename(path: string, view: View, name: string) {
        const { notify, renamed, s } = latest.current
        ask(undefined)
        const label = s('org.undoRenameView', { name: view.name })
        let replaced = view.name
        const make = (read: ScopeSnapshot) => {
          replaced = read.model.diagrams.find(({ id }) => id === view.id)?.name ?? replaced
          return viewRenamed(read, view.id, name)
        }
        change(path, label, make).then(
          (step) => {
            if (!step) return
            renamed(path, view.id, name)
            if (replaced === view.name) return
            const undo = { onPress: () => void takeBack(step) }
            notify(s('common.namedMeanwhile', { name: replaced }), 'info', { undo })
          },
          (cause: unknown) => {
            whenLanded(latest.current.scopes, refusalOf(cause), () => renamed(path, view.id, name))
            tell('organisation.renameView', cause)
          },
        )
      },
    }
  }, [latest, keep, takeBack, tell])

  return { ...acts, ...(asked && { asked }) }
}
