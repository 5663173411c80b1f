import { useCallback, useMemo, useState } from 'react'

import { ROOT_SCOPE, scopePathLabel } from '#renderer/model/kinds/scopePaths.ts'
import { scopeAt, withoutTimes } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexWithUnread, scopesUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import { useAgentServer } from '#renderer/shell/agentServer/useAgentServer.ts'
import { useShellCommands } from '#renderer/shell/commands/useShellCommands.ts'
import { scopeUp } from '#renderer/shell/frame/frameStore.ts'
import { useFrame } from '#renderer/shell/frame/usePlace.ts'
import { useMoves } from '#renderer/shell/moves/useMoves.ts'
import { useMouseHistoryButtons } from '#renderer/shell/navigation/goInHistory.ts'
import { useOpeningFailures } from '#renderer/shell/notices/useOpeningFailures.ts'
import type { AppProps } from '#renderer/shell/parts/appProps.ts'
import { useShellServices } from '#renderer/shell/parts/useShellServices.ts'
import { recentViewGone, rememberSettled } from '#renderer/shell/places/recentPlaces.ts'
import { screenOf } from '#renderer/shell/places/screenOf.ts'
import { useProjectOrder, useSavedFilters } from '#renderer/shell/preferences/useListPreferences.ts'
import { sourceIsAlarming, sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { useTreeFindings } from '#renderer/shell/tree/useTreeFindings.ts'
import { useTreeIndex } from '#renderer/shell/tree/useTreeIndex.ts'
import { useHostFacts } from '#renderer/shell/window/useHostFacts.ts'
import { useShareLink } from '#renderer/shell/window/useShareLink.ts'
import { useToday } from '#renderer/shell/window/useToday.ts'

import { firstFrame } from './parts/firstFrame.ts'
import { pageWrites } from './parts/pageWrites.ts'
import { useClosingTold } from './parts/useClosingTold.ts'
import { useCopiesSaved } from './parts/useCopiesSaved.ts'
import { useListing } from './parts/useListing.ts'
import { usePeople } from './parts/usePeople.ts'

/** What the shell stands on, made in the order in which one part needs another. */
export function useShellBase(props: AppProps) {
  const { boot, changes, diagnostics, hostCommands, hostControls, kind, readOnlyAt, repositories, source } =
    props
  const readsOnly = props.readsOnly?.() === true
  const key = sourceKey(source)

  const [frame] = useState(() => firstFrame(boot, key))
  const services = useShellServices({
    preferences: props.preferences,
    initialPreferences: boot.initialPreferences,
    browserLanguages: boot.browserLanguages,
    keepFailure: props.sourceFailure,
    keepFailedKey: props.sayings?.keepFailedKey,
    diagnostics,
    accent: props.accent,
    problemAction: kind.problemAction,
    screen: useCallback(() => screenOf(frame.get(), scopePathLabel), [frame]),
  })
  const { prefs, failed, s, toasts } = services
  const agentServer = useAgentServer({
    agent: props.agent,
    failedRef: services.failedRef,
    notify: toasts.notify,
    s,
  })

  const todayDay = useToday()
  const writable = useCallback((path: string) => !readsOnly && !readOnlyAt?.(path), [readsOnly, readOnlyAt])

  const {
    index,
    refresh: refreshIndex,
    ...read
  } = useTreeIndex(repositories.index, changes, failed, kind.connected)
  const organisation = useListing(repositories.scopes, changes, failed, kind)
  const { refresh: refreshTree } = organisation
  const listing = withoutTimes(organisation.tree)
  const isBegun = listing.name !== '' || listing.children.length > 0
  const isKeptNowhere = isBegun && sourceIsAlarming(source)
  useClosingTold(props.closing, frame, pageWrites, isKeptNowhere || props.visiting?.isOverUnkept === true)
  const wholeIndex = useMemo(() => indexWithUnread(index, scopesUnread(index, listing)), [index, listing])
  const treeChanged = useCallback(() => {
    refreshTree()
    void refreshIndex()
  }, [refreshTree, refreshIndex])

  const tree = { ...read, index: wholeIndex, refresh: refreshIndex }
  const people = usePeople(props, {
    tree,
    openSession: () => frame.get().session,
    failed,
    treeChanged,
  })

  const place = useFrame(frame, 'place')
  const open = useFrame(frame, 'open')
  const findings = useTreeFindings({
    index: wholeIndex,
    day: todayDay,
    models: read.models,
    tree: listing,
    home: scopeUp({ open, place }),
    scopes: repositories.scopes,
    people: people.people,
  })
  const [remember] = useState(() => rememberSettled(prefs, key))
  const moves = useMoves({
    frame,
    scopes: repositories.scopes,
    tree: findings.shellTree,
    listing,
    nowAt: organisation.nowAt,
    idOf: (path) => scopeAt(listing, path)?.id,
    writable,
    writePreference: prefs.writePreference,
    treeChanged,
    failed,
    notify: toasts.notify,
    s,
    report: (cause) =>
      diagnostics.report({
        level: 'warn',
        where: 'history',
        message: 'where a place lands could not be read',
        cause,
      }),
    remember,
    viewGone(view) {
      recentViewGone(frame, prefs, source, view)
      toasts.notify(s('shell.placeGone'), 'info')
    },
  })

  const share = useShareLink({
    address: props.shareAddress,
    frame,
    copyText: hostControls.copyText,
    diagnostics,
    notify: toasts.notify,
    s,
  })
  const commands = useShellCommands({
    host: hostCommands,
    hostWay: props.waysIn.find((way) => way.hostMenu),
    prefs,
    openHistory: () => moves.go({ page: 'history' }),
    openPreferences: () => moves.go({ page: 'preferences' }),
    openAgent() {
      // A source with a page for its agents shows it in place of a dialog.
      if (kind.frame?.Agents) moves.go({ scope: ROOT_SCOPE, page: 'agents', tab: 'connect' })
      else agentServer.openDialog()
    },
    share: share.share,
    visitExample() {
      const [first] = props.examples
      if (first && !props.visiting) props.onVisitExample(first)
    },
    hostControls,
    placeFirst: props.sourceNeeded ? () => toasts.notify(s('source.placeFirst'), 'info') : undefined,
  })

  useOpeningFailures({
    failure: boot.sourceFailure,
    failureKey: boot.sourceFailureKey,
    notify: toasts.notify,
    s,
  })
  useMouseHistoryButtons(props.windowChrome)
  useHostFacts({
    host: hostCommands,
    isScopeOpen: open !== undefined,
    frame,
    themeMode: prefs.themeMode,
    language: prefs.language,
  })

  return {
    agentServer,
    services,
    frame,
    todayDay,
    writable,
    moves,
    findings,
    people,
    tree,
    treeChanged,
    organisation,
    share,
    commands,
    order: useProjectOrder(prefs),
    savedFilters: useSavedFilters(prefs),
    copies: useCopiesSaved(prefs, key),
  }
}
