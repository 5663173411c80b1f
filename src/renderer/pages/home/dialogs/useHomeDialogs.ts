import { useMemo, useState } from 'react'

import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { isWithinScope, parentScope, ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { Diagram } from '#renderer/model/kinds/workingBoard.ts'
import { claimKey, idsIn } from '#renderer/model/lists/ids.ts'
import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import { countWrite, makeWhole } from '#renderer/model/repositories/countWrite.ts'
import { removeScopeAt } from '#renderer/model/repositories/removeScopeAt.ts'
import type { Repositories, ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { repositoryBeneath } from '#renderer/model/repositories/watchRepositories.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { type TypeChoice, typeChosen } from '#renderer/model/scopes/typeChoice.ts'
import { type CreatedScope, createScopeAt } from '#renderer/model/treeIndex/createScopeAt.ts'
import { NEW_VIEW_NAME, newView, type NewViewKind } from '#renderer/model/views/newViews.ts'
import type { ServedByAccess } from '#renderer/records/scopeFields/useServedBy.ts'
import type { NamedFirst } from '#renderer/records/views/NameViewDialog.tsx'
import type { Notify } from '#renderer/shell/notices/useToasts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import { reasonIn } from '#shared/words/reasonOf.ts'

import type { NewScope } from './NewScopeDialog.tsx'

/** The question that the home asks; one at a time. */
type HomeDialog =
  | { readonly kind: 'none' }
  | { readonly kind: 'newScope'; readonly scope: NewScope }
  | { readonly kind: 'newView'; readonly path: string; readonly view: NamedFirst; readonly name: string }
  | { readonly kind: 'delete'; readonly target: ScopeSummary }

interface HomeGiven {
  readonly repositories: Pick<Repositories, 'index' | 'scopes'>
  readonly notify: Notify
  readonly failed: Failed
  readonly s: Translate
  /** The home that is looked at, where no scope is open. */
  readonly home: string | undefined
  treeChanged(): void
  goHome(path: string): void
  openView(path: string, view: Pick<StoredDiagram, 'id' | 'kind'>): void
}

export interface HomeDialogs {
  readonly dialog: HomeDialog
  setDialog(dialog: HomeDialog): void
  close(): void
  addUnder(path: string): void
  addBoard(path: string): void
  addDrawing(path: string): void
  askDelete(target: ScopeSummary): void
  /** `serve` lets a unit serve the scope that was made. */
  create(scope: NewScope, serve: ServedByAccess['link']): void
  /** Makes a view, a landscape unless it says otherwise, and opens it. */
  createView(path: string, name: string | undefined, kind?: NewViewKind): void
  remove(target: ScopeSummary): void
}

const NONE: HomeDialog = { kind: 'none' }

/** What is made and removed from the home of the organisation or of a scope, each after its question. */
export function useHomeDialogs(given: HomeGiven): HomeDialogs {
  const [dialog, setDialog] = useState<HomeDialog>(NONE)
  const latest = useLatest(given)

  const acts = useMemo(() => {
    const close = () => setDialog(NONE)
    /** The question closes at once; a write that fails waits with the person's other work. */
    const write = (where: string, failedKey: string, work: () => Promise<void>) => {
      close()
      const { repositories, failed } = latest.current
      countWrite(repositories.scopes, work()).catch((cause: unknown) => failed(where, cause, failedKey))
    }
    /** The scope stands by now: told as not kept it would be made a second time. */
    async function describeMade(
      { path, name, boardRefused }: CreatedScope,
      { type, servedBy }: NewScope,
      serve: ServedByAccess['link'],
    ): Promise<void> {
      const { repositories, notify, failed, s, treeChanged, home, goHome } = latest.current
      const typeRefused = await chooseType(repositories.scopes, path, type).catch((cause: unknown) => {
        failed('organisation.create', cause)
        return `${s('org.kind')}: ${reasonIn(cause, s)}`
      })
      treeChanged()
      // On another try the person may be at work in a scope.
      if (home !== undefined) goHome(path)
      const said =
        boardRefused === undefined
          ? s('common.scopeCreated', { name })
          : s('org.boardNotMade', { name, why: s(boardRefused) })
      if (typeRefused !== undefined) notify(`${said} ${typeRefused}`, 'warning')
      else notify(said, boardRefused === undefined ? 'success' : 'warning')
      if (servedBy !== undefined) await serve(path, servedBy, name)
    }
    return {
      setDialog,
      close,
      addUnder: (parent: string) =>
        setDialog({ kind: 'newScope', scope: { parent, name: '', type: '', withBoard: false } }),
      addBoard: (path: string) =>
        setDialog({ kind: 'newView', path, view: 'layer7', name: latest.current.s('common.newDiagram') }),
      addDrawing: (path: string) => setDialog({ kind: 'newView', path, view: 'drawing', name: '' }),
      askDelete: (target: ScopeSummary) => setDialog({ kind: 'delete', target }),

      create: (scope: NewScope, serve: ServedByAccess['link']) =>
        write('organisation.create', 'shell.notKept', async () => {
          const { repositories, failed, s } = latest.current
          const { parent, name, withBoard } = scope
          const asked = { parent, name, board: withBoard ? s('common.newDiagram') : undefined }
          const beneath = { ...repositories, scopes: repositoryBeneath(repositories.scopes) }
          const summary = { key: 'work.refusedNewScope', name: name.trim() }
          await makeWhole(repositories.scopes, summary, async () => {
            const made = await createScopeAt(beneath, asked)
            if (made.refused !== undefined) {
              failed('organisation.create.unreadable', made.refused, made.refused)
              return false
            }
            await describeMade(made, scope, serve)
            return true
          })
        }),

      createView: (path: string, name: string | undefined, kind: NewViewKind = 'layer7') =>
        write('organisation.board', 'shell.notKept', async () => {
          const { repositories, notify, failed, s, treeChanged, openView } = latest.current
          const view = await createView(repositories.scopes, path, { kind, s, name })
          treeChanged()
          if (!view) return failed('organisation.board', 'shell.scopeGone', 'shell.scopeGone')
          openView(path, { id: view.id, kind })
          notify(s('common.scopeCreated', { name: view.name }), 'success')
        }),

      remove: ({ path, name }: ScopeSummary) =>
        write('organisation.remove', 'picker.deleteFailed', async () => {
          const { repositories, notify, s, treeChanged } = latest.current
          await removeScopeAt(repositories.scopes, path)
          const { home, goHome } = latest.current
          if (home !== undefined && isWithinScope(home, path)) goHome(parentScope(path) ?? ROOT_SCOPE)
          treeChanged()
          notify(s('common.deleted', { name }), 'success')
        }),
    }
  }, [latest])

  return { dialog, ...acts }
}

async function chooseType(scopes: ScopeRepository, path: string, type: TypeChoice): Promise<undefined> {
  if (type !== '')
    await changeScope(scopes, path, () => [{ type: 'scope.describe', patch: typeChosen(type) }])
}

interface NewView {
  readonly name: string | undefined
  readonly kind: NewViewKind
  readonly s: Translate
}

/** Answers nothing where the scope is gone. */
async function createView(
  scopes: ScopeRepository,
  path: string,
  { name, kind, s }: NewView,
): Promise<Diagram | undefined> {
  let diagram: Diagram | undefined
  const changed = await changeScope(scopes, path, ({ model }) => {
    // Not of its own name, which may change, or be nobody else's business.
    const makeId = () => claimKey(s(NEW_VIEW_NAME[kind]), new Set(idsIn(model)))
    diagram = newView(kind, { model, makeId, s }, { name })
    return [
      { type: 'diagram.create', diagram },
      { type: 'scope.describe', patch: { activeDiagramId: diagram.id } },
    ]
  })
  return changed && diagram
}
