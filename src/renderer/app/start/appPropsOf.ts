import type { AppProps, Boot, HostProps, ProviderProps } from '#renderer/shell/parts/appProps.ts'
import type { Landing } from '#renderer/shell/places/landing.ts'
import type { PreferencesStore } from '#renderer/shell/preferences/preferences.ts'
import {
  registeredChrome,
  registeredMenus,
  sourceProvider,
  sourceSayings,
} from '#renderer/shell/sources/sourceProvider.ts'
import { given } from '#shared/given.ts'

import { visitExample } from '../example/visitExample.ts'
import { visitingOf } from '../example/visitingOf.ts'
import { chooseDestination } from '../waysIn/chooseDestination.ts'
import { goBack } from '../waysIn/goBack.ts'
import { waysIn } from '../waysIn/waysIn.ts'
import type { BootState, SourceFailure } from './bootState.ts'
import { sourceNeeded } from './openedSource.ts'

/** What the app is drawn with, from the state of the page at this moment. */
export function appPropsOf(page: BootState, landing: Landing = {}, failed?: SourceFailure): AppProps {
  const { repositories, preferences, documents, diagnostics, hostControls, agent, source } = page.shell
  return {
    repositories,
    preferences: preferencesHere(page, preferences),
    documents,
    diagnostics,
    hostControls,
    ...(agent && { agent }),
    source,
    boot: bootOf(page, landing, failed),
    provider: providerOf(page),
    host: hostOf(page),
    examples: page.examples?.offers ?? [],
    onVisitExample: (offer) => void visitExample(page, offer),
    offersFirstRun: true,
    ...given({ visiting: visitingOf(page) }),
    makeId,
  }
}

let made = 0

function makeId(prefix: string): string {
  made += 1
  return `${prefix}-${Date.now().toString(36)}-${made}`
}

function bootOf({ stored }: BootState, landing: Landing, failed?: SourceFailure): Boot {
  return {
    ...landing,
    initialPreferences: stored,
    browserLanguages: navigator.languages ?? navigator.language,
    ...given({ sourceFailure: failed?.cause, sourceFailureKey: failed?.key }),
  }
}

function providerOf(page: BootState): ProviderProps {
  const { shell, choseFrom } = page
  const provider = sourceProvider(shell.source.provider)
  const sayings = { ...sourceSayings(shell.source), ...shell.sayings }
  return {
    ...given({
      status: shell.sourceStatus,
      onWork: shell.onSourceWork,
      keepFailure: shell.sourceFailure,
      writeAfterMs: shell.writeAfterMs,
      pendingSteps: shell.pendingSteps,
      onScopeSession: shell.onScopeSession,
      publishesSteps: shell.publishesSteps,
      readOnlyAt: shell.readOnlyAt,
      own: shell.own,
      historyNoteKey: shell.historyNoteKey,
      historyKept: shell.historyKept,
      shareAddress: shell.shareAddress,
      drawingOrigin: shell.drawingOrigin,
      people: shell.people,
      comments: shell.comments,
      attachments: shell.attachments,
      cannotKeep: shell.cannotKeep,
      changes: shell.changes,
      accent: shell.accent,

      chip: provider?.chip,
      chipFace: provider?.chipFace,
      chipPanel: provider?.chipPanel,
      agentPanel: provider?.agentPanel,
      barButton: provider?.barButton,
      pages: provider?.pages,
      problemAction: provider?.problemAction,
      recentActivity: provider?.recentActivity,
      connected: provider?.connected,
      preferencesPanel: provider?.preferencesPanel,
      frame: provider?.frame,
      yourWork: provider?.yourWork,

      description: shell.sayings?.describeKey ?? provider?.describeKey,
      back: choseFrom && (() => void goBack(page)),
      destination: chooseDestination(page),
    }),
    sayings,
    menu: registeredMenus(),
    chrome: registeredChrome(),
    waysIn: waysIn(page),
    sourceNeeded: sourceNeeded(page),
  }
}

function hostOf(page: BootState): HostProps {
  const { closing, commands, shell } = page
  return {
    hostMenu: commands !== undefined,
    windowChrome: shell.windowChrome,
    onTitle: shell.showTitle,
    ...(shell.updateSettings && { updateSettings: shell.updateSettings }),
    onUnsavedWork: closing.onUnsavedWork,
    onRefusedWork: closing.onRefusedWork,
    ...(commands && {
      commands: commands.on,
      onLeaveAnyway: commands.leaveAnyway,
      onKeepWriting: commands.keepWriting,
      onThemeMode: commands.reportTheme,
      onWindowZoom: commands.zoomWindow,
      onLanguage: commands.reportLanguage,
      onScopeOpen: commands.reportScopeOpen,
    }),
  }
}

const wrapped = new WeakMap<PreferencesStore, PreferencesStore>()

/** What the person chooses holds from now on, whether or not the store keeps it. */
function preferencesHere(page: BootState, store: PreferencesStore): PreferencesStore {
  const known = wrapped.get(store)
  if (known) return known
  const here: PreferencesStore = {
    id: store.id,
    read: () => store.read(),
    write(preferences) {
      page.stored = preferences
      return store.write(preferences)
    },
  }
  wrapped.set(store, here)
  return here
}
