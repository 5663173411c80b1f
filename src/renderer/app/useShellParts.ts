import { useCallback, useEffect, useRef } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { WriteRefusalStore } from '#renderer/model/refusedWrites/refusedWrites.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { useHomeDialogs } from '#renderer/pages/home/dialogs/useHomeDialogs.ts'
import { useMoves } from '#renderer/shell/moves/useMoves.ts'
import { useScopeAncestry } from '#renderer/shell/navigation/useScopeAncestry.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { rememberSettled } from '#renderer/shell/places/recentPlaces.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { useProviderParts } from '#renderer/shell/sources/useProviderParts.ts'
import { useTreeFindings } from '#renderer/shell/tree/useTreeFindings.ts'
import { useWindowTitle } from '#renderer/shell/window/useWindowTitle.ts'

import { useWorkingFiles } from './homeFiles/useWorkingFiles.tsx'
import type { AppParts } from './parts/appParts.ts'
import { screenWord } from './parts/screenWord.ts'
import { useFilled } from './parts/useFilled.ts'
import { useHomeActs } from './parts/useHomeActs.ts'
import { useHomeStillThere } from './parts/useHomeStillThere.ts'
import { usePeople } from './parts/usePeople.ts'
import { useShellBase } from './useShellBase.ts'

/** All that the screens are handed, made once for each source that is opened. */
export function useShellParts(props: AppProps, refusals: WriteRefusalStore): AppParts {
  const { boot, diagnostics, repositories, source, provider: given, visiting } = props
  const base = useShellBase(props)
  const { navigation, nav, organisation, tree, services, frame, preferencesPage, share, commands } = base
  const { notify } = services.toasts
  const { s, failedRef } = services

  const { refresh: refreshTree } = organisation
  const { refresh: refreshIndex } = tree
  const treeChanged = useCallback(() => {
    refreshTree()
    refreshIndex()
  }, [refreshTree, refreshIndex])

  const acts = useHomeActs({
    scopes: repositories.scopes,
    organisation,
    treeChanged,
    notify,
    failed: services.failed,
  })
  const homeDialogs = useHomeDialogs({
    scopes: repositories.scopes,
    notify,
    failed: services.failed,
    s,
    home: nav.project ? undefined : nav.home,
    treeChanged,
    goHome: nav.goHome,
    openBoard: (path, id) => nav.openScopeAt(path, { page: 'board', id }),
  })
  const { addUnder, addBoard, askDelete } = homeDialogs
  const findings = useTreeFindings({
    index: tree.index,
    tree: organisation.tree,
    home: nav.home,
    scopes: repositories.scopes,
  })
  const ancestry = useScopeAncestry({
    project: nav.project,
    scopes: repositories.scopes,
    tree: organisation.tree,
    failedRef,
    s,
  })

  const { notice, noticeWith, said } = boot
  const isTold = useRef(false)
  useEffect(() => {
    if (isTold.current || (notice === undefined && !said)) return
    isTold.current = true
    if (said) notify(said.words, said.severity)
    else if (notice !== undefined) notify(s(notice, noticeWith), 'info')
  }, [said, notice, noticeWith, notify, s])

  const homeName = scopeAt(organisation.tree, nav.home)?.name
  const organisationName = organisation.tree.name
  const { writePreference } = services.prefs
  const remember = useRef(rememberSettled({ writePreference }, sourceKey(source)))
  const agent = useMoves({
    frame,
    tree: findings.shellTree,
    nav: navigation,
    homeName: nav.home === ROOT_SCOPE ? undefined : homeName,
    organisationName,
    initial: boot,
    ...preferencesPage,
    treeChanged,
    notify,
    s,
    report: (cause) =>
      diagnostics.report({
        level: 'warn',
        where: 'history',
        message: 'where a place lands could not be read',
        cause,
      }),
    onSettled: (screen) => remember.current(screen),
  })
  useHomeStillThere({ organisation, nav, page: agent.screen?.page?.page, notify, s })

  const { openSomewhere, screenNow, selectedNow, openSession } = agent
  const { questions, homeFiles, workingFiles, writes } = useWorkingFiles({
    props,
    tree: organisation.tree,
    openNow() {
      const session = openSession()
      return nav.project && session && { path: nav.project.path, views: session.current().diagrams.size }
    },
    copies: base.copies,
    home: nav.home,
    writable: base.writable,
    treeChanged,
    notify,
    s,
  })
  useFilled(commands.homeFiles, nav.project ? undefined : homeFiles)
  const people = usePeople(props, { tree, openSession, failed: services.failed, treeChanged })
  useFilled(base.screenRef, screenNow)
  useFilled(base.selectedRef, selectedNow)
  useFilled(base.openAgentRef, () => {
    // A source with a page for its agents shows it in place of a dialog.
    if (given.frame?.Agents) openSomewhere({ scope: ROOT_SCOPE, page: 'agents', tab: 'connect' })
  })

  useWindowTitle({
    onTitle: base.host.onTitle,
    project: nav.project,
    groupName: ancestry.groupName,
    organisationName,
    home: nav.home,
    homeName,
    here: screenWord(agent.screen ?? screenNow(), s, openSession()?.current()),
    before: visiting && s('example.titleWord'),
  })
  const provider = useProviderParts({ provider: given, source, diagnostics, openSomewhere })

  return {
    ...base,
    agent,
    ancestry,
    commands,
    findings,
    homeDialogs,
    organisation: { ...organisation, ...acts, addUnder, addBoard, askDelete },
    people,
    props,
    provider,
    refusals,
    share,
    screens: { questions },
    workingFiles,
    writes,
  }
}
