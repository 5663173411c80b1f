import { useCallback, useMemo, useRef, useState } from 'react'

import { today } from '#renderer/model/kinds/storedDays.ts'
import { scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexWithUnread, scopesUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import { useShellCommands } from '#renderer/shell/commands/useShellCommands.ts'
import { useMouseHistoryButtons } from '#renderer/shell/navigation/goInHistory.ts'
import { useGuardedNavigation } from '#renderer/shell/navigation/useGuardedNavigation.ts'
import { useShellNavigation } from '#renderer/shell/navigation/useShellNavigation.ts'
import { useOpeningFailures } from '#renderer/shell/notices/useOpeningFailures.ts'
import type { AppProps, HostProps } from '#renderer/shell/parts/appProps.ts'
import { useShellServices } from '#renderer/shell/parts/useShellServices.ts'
import type { Screen } from '#renderer/shell/places/screenOf.ts'
import { useProjectOrder, useSavedFilters } from '#renderer/shell/preferences/useListPreferences.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { useTreeIndex } from '#renderer/shell/tree/useTreeIndex.ts'
import { useHostFacts } from '#renderer/shell/window/useHostFacts.ts'
import { useShareLink } from '#renderer/shell/window/useShareLink.ts'
import { readPlace } from '#shared/places/placeAddress.ts'

import { useHostWithOwnWork } from './homeFiles/useHostWithOwnWork.ts'
import { firstFrame } from './parts/firstFrame.ts'
import { pageWrites } from './parts/pageWrites.ts'
import { useCopiesSaved } from './parts/useCopiesSaved.ts'
import { useFilled } from './parts/useFilled.ts'
import { useListing } from './parts/useListing.ts'

const NO_HOST: HostProps = {}
const NO_WINDOW_CHROME = {}

interface ListedTree {
  refresh(): void
  refreshIndex(): void
  idOf(path: string): string | undefined
}

const NOT_LISTED_YET: ListedTree = { refresh() {}, refreshIndex() {}, idOf: () => undefined }

/** What the shell stands on, made in the order in which one part needs another. */
export function useShellBase(props: AppProps) {
  const { boot, diagnostics, hostControls, provider, repositories, source, host: given = NO_HOST } = props
  const { changes, waysIn } = provider
  const key = sourceKey(source)

  // Holders for parts that are made further down, and that the parts made first already use.
  const screenRef = useRef<() => Screen | undefined>(() => undefined)
  const selectedRef = useRef<() => string | undefined>(() => undefined)
  const openAgentRef = useRef(() => {})
  const treeRef = useRef<ListedTree>(NOT_LISTED_YET)

  const services = useShellServices({
    preferences: props.preferences,
    initialPreferences: boot.initialPreferences,
    browserLanguages: boot.browserLanguages,
    keepFailure: provider.keepFailure,
    keepFailedKey: provider.sayings?.keepFailedKey,
    diagnostics,
    accent: provider.accent,
    problemAction: provider.problemAction,
    screen: useCallback(() => screenRef.current(), []),
  })
  const { prefs, failed, failedRef, s, toasts } = services

  const [frame] = useState(() => firstFrame(boot, readPlace(location.hash), key))
  const host = useHostWithOwnWork(given, frame, pageWrites)
  const [todayDay] = useState(() => today())
  const { readOnlyAt } = provider
  const writable = useCallback(
    (path: string) => !source.readOnly && !readOnlyAt?.(path),
    [source, readOnlyAt],
  )

  const navigation = useShellNavigation({
    ...boot,
    scopes: repositories.scopes,
    changes,
    prefs,
    failedRef,
    writable,
    refreshTree: useCallback(() => treeRef.current.refresh(), []),
    refreshIndex: useCallback(() => treeRef.current.refreshIndex(), []),
    idOf: useCallback((path: string) => treeRef.current.idOf(path), []),
  })
  const nav = useGuardedNavigation(navigation, frame)

  const read = useTreeIndex(repositories.index, changes, failed)
  const share = useShareLink({
    address: provider.shareAddress,
    screen: useCallback(() => screenRef.current(), []),
    selected: useCallback(() => selectedRef.current(), []),
    copyText: hostControls.copyText,
    diagnostics,
    notify: toasts.notify,
    s,
  })
  const preferencesPage = useMemo(
    () => ({
      openPreferences: () => frame.set({ preferences: true }),
      closePreferences: () => frame.set({ preferences: undefined }),
    }),
    [frame],
  )
  const commands = useShellCommands({
    commands: host.commands,
    onWindowZoom: host.onWindowZoom,
    hostMenu: host.hostMenu === true,
    hostWay: waysIn.find((way) => way.hostMenu),
    prefs,
    openPreferences: preferencesPage.openPreferences,
    openAgent: useCallback(() => openAgentRef.current(), []),
    share: share.share,
    hostControls,
  })

  useOpeningFailures({
    failure: boot.sourceFailure,
    failureKey: boot.sourceFailureKey,
    notify: toasts.notify,
    s,
  })
  const windowChrome = host.windowChrome ?? NO_WINDOW_CHROME
  useMouseHistoryButtons(windowChrome)
  useHostFacts({
    ...host,
    isScopeOpen: nav.project !== undefined,
    frame,
    themeMode: prefs.themeMode,
    language: prefs.language,
  })

  const organisation = useListing(repositories.scopes, changes, failed)
  const { index, refresh: refreshIndex } = read
  const wholeIndex = useMemo(
    () => indexWithUnread(index, scopesUnread(index, organisation.tree)),
    [index, organisation.tree],
  )
  useFilled(treeRef, {
    refresh: organisation.refresh,
    refreshIndex,
    idOf: (path) => scopeAt(organisation.tree, path)?.id,
  })

  return {
    source,
    host,
    hostMenu: host.hostMenu === true,
    windowChrome,
    services,
    frame,
    todayDay,
    writable,
    navigation,
    nav,
    tree: { ...read, index: wholeIndex },
    organisation,
    share,
    commands,
    preferencesPage,
    order: useProjectOrder(prefs),
    savedFilters: useSavedFilters(prefs),
    copies: useCopiesSaved(prefs, key),
    screenRef,
    selectedRef,
    openAgentRef,
  }
}
