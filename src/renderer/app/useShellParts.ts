import { type ReactNode, useEffect, useMemo, useRef, useSyncExternalStore } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { newView, type NewViewKind } from '#renderer/model/views/newViews.ts'
import { type OrganisationHome, useOrganisation } from '#renderer/pages/home/state/useOrganisation.ts'
import { namesOfScopes } from '#renderer/records/scopeFields/namesOfScopes.ts'
import { useScopeFolds } from '#renderer/shell/folds/useScopeFolds.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import { useScopeAncestry } from '#renderer/shell/navigation/useScopeAncestry.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import { placeOfView } from '#renderer/shell/places/arriveAt.ts'
import { UNREAD } from '#renderer/shell/places/landing.ts'
import { recentScopeMoved, recentViewRenamed } from '#renderer/shell/places/recentPlaces.ts'
import { useProviderParts } from '#renderer/shell/sources/useProviderParts.ts'
import { useWindowTitle } from '#renderer/shell/window/useWindowTitle.ts'
import { given } from '#shared/given.ts'

import { useAgentShell } from './agentGateway/useAgentShell.ts'
import { useWorkingFiles } from './homeFiles/useWorkingFiles.tsx'
import { screenWord } from './parts/screenWord.ts'
import { useFilled } from './parts/useFilled.ts'
import { useHoldsWork } from './parts/useHoldsWork.ts'
import { useHomeStillThere } from './parts/useHomeStillThere.ts'
import { useOpenScopeStillThere } from './parts/useOpenScopeStillThere.ts'
import { useShellBase } from './useShellBase.ts'

interface MadeParts {
  readonly parts: ShellParts
  /** Of the home, for as long as the source is open. */
  readonly organisation: OrganisationHome
  /** Questions that may come up over any screen, such as the password of a file. */
  readonly questions: ReactNode
}

/** All that the screens may ask for, made once for each source that is opened. */
export function useShellParts(props: AppProps, refusals: WriteRefusalStore): MadeParts {
  const { boot, repositories, showTitle, visiting } = props
  const base = useShellBase(props)
  const { organisation, people, tree, services, frame, moves, commands, treeChanged } = base
  const { notify } = services.toasts
  const { s, failedRef } = services
  const open = useFrame(frame, 'open')
  const { scope: home } = useFrame(frame, 'place')

  const made = useOrganisation({
    repositories,
    notify,
    failed: services.failed,
    s,
    home: open ? undefined : home,
    nameOfScope: (path) => namesOfScopes(organisation.tree, s)(path),
    treeChanged,
    moved: (carry) => recentScopeMoved(frame, services.prefs, props.source, carry),
    goHome: (scope) => moves.go({ scope, page: 'home' }),
    openView: (scope, view) => moves.go(placeOfView(scope, view)),
    renamed: (scope, id, name) => recentViewRenamed(frame, services.prefs, props.source, { scope, id, name }),
  })
  const { applySettings, keepStep } = made
  const { addUnder, addBoard, addDrawing, askDelete, createView } = made.dialogs
  const makeView = (path: string, kind: NewViewKind, name?: string) => {
    const { session } = frame.get()
    if (session?.scope !== path) return createView(path, name, kind)
    // What is open is written by its own session alone.
    const { makeId, snapshot } = session
    const diagram = newView(kind, { model: snapshot().model, makeId, s }, { name })
    const { id } = diagram
    if (session.dispatch({ type: 'diagram.create', diagram }, { activeDiagramId: id })) {
      moves.go(placeOfView(path, { id, kind }))
    }
  }
  /** The home asks its questions itself, so it comes up first; the person may choose to stay with typed words. */
  const fromHome =
    <Given>(ask: (given: Given) => void) =>
    (given: Given) => {
      if (frame.get().open) moves.go({ page: 'home' }, { arrived: () => ask(given) })
      else ask(given)
    }
  const ancestry = useScopeAncestry({
    project: open,
    scopes: repositories.scopes,
    tree: organisation.tree,
    failedRef,
    s,
  })

  const { notice, noticeWith, said } = boot
  const isTold = useRef(false)
  const isUnread = !said && notice === UNREAD.notice
  const { listed, listFailed } = organisation
  useEffect(() => {
    if (isTold.current || (notice === undefined && !said) || (isUnread && !listed)) return
    isTold.current = true
    // Where no scope at all can be read, the screen says so itself.
    if (isUnread && listFailed) return
    if (said) notify(said.words, said.severity)
    else if (notice !== undefined) notify(s(notice, noticeWith), 'info')
  }, [said, notice, noticeWith, isUnread, listed, listFailed, notify, s])

  useHomeStillThere({ organisation, frame, notify, s })
  useOpenScopeStillThere({
    organisation,
    frame,
    moves,
    publishes: props.publishesSteps === true,
    notify,
    s,
  })

  const { questions, homeFiles, workingFiles, writes } = useWorkingFiles({
    props,
    tree: organisation.tree,
    openNow() {
      const { session } = frame.get()
      return session && { path: session.scope, views: session.snapshot().model.diagrams.length }
    },
    copies: base.copies,
    home,
    writable: base.writable,
    treeChanged,
    readPeople: people.refresh,
    notify,
    s,
  })
  useFilled(commands.homeFiles, open ? undefined : homeFiles)

  const agentShell = useAgentShell(props.agent, {
    ...base,
    repositories,
    sourceNeeded: props.sourceNeeded,
    connected: props.kind.connected,
  })
  const windowMoves = useMemo(() => ({ ...moves, ...agentShell }), [moves, agentShell])

  // A change in the open scope may rename what is on the screen, which then tells the frame of itself anew.
  const here = useSyncExternalStore(frame.subscribe, () =>
    screenWord(moves.screenNow(), s, frame.get().session?.indexed()),
  )
  useWindowTitle({
    showTitle,
    project: open,
    groupName: ancestry.groupName,
    organisationName: organisation.tree.name,
    home,
    homeName: scopeAt(organisation.tree, home)?.name,
    here,
    before: visiting && s('example.titleWord'),
  })
  const provider = useProviderParts(props, moves.go)

  const parts: ShellParts = {
    ...base,
    ancestry,
    folds: useScopeFolds(organisation.tree),
    organisation: {
      ...organisation,
      ...useHoldsWork(repositories.scopes, organisation, tree.models),
      addUnder: fromHome(addUnder),
      addBoard: fromHome(addBoard),
      askDelete: fromHome(askDelete),
      open(path, { kind, name }) {
        if (kind === 'drawing' && name === undefined) fromHome(addDrawing)(path)
        else makeView(path, kind, name)
      },
      applySettings,
      keepStep,
      nameOrganisation: (name, said) => void applySettings(ROOT_SCOPE, { name }, given({ said })),
    },
    moves: windowMoves,
    props,
    provider,
    refusals,
    workingFiles,
    writes,
  }
  return { parts, organisation: made, questions }
}
