import type { AppProps, Boot } from '#renderer/shell/parts/appProps.ts'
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
  const { shell, choseFrom } = page
  const { source, preferences } = shell
  return {
    ...shell,
    kind: sourceProvider(source.provider) ?? {},
    sayings: { ...sourceSayings(source), ...shell.sayings },
    preferences: preferencesHere(page, preferences),
    boot: bootOf(page, landing, failed),
    chromes: registeredChrome(),
    menus: registeredMenus(),
    waysIn: waysIn(page),
    sourceNeeded: sourceNeeded(page),
    closing: page.closing,
    examples: page.examples?.offers ?? [],
    onVisitExample: (offer) => void visitExample(page, offer),
    offersFirstRun: true,
    makeId,
    ...given({
      back: choseFrom && (() => void goBack(page)),
      destination: chooseDestination(page),
      visiting: visitingOf(page),
    }),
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
