import '#renderer/kit/theme/base.css'
import { createRoot } from 'react-dom/client'

import { restoreKeptFragment } from '#renderer/hosted/notices/keepFragment.ts'
import { hostedProvider } from '#renderer/hosted/source/hostedProvider.tsx'
import { leaveKeysToComposing } from '#renderer/kit/keys/composedLetters.ts'
import { organisationHoldsWork } from '#renderer/model/repositories/readScopes.ts'
import { sourceKey } from '#renderer/shell/sources/sourceLabel.ts'
import { registeredConnects, registerSourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { BROWSER_STORAGE_SOURCE } from '#renderer/sources/browser/browserProvider.ts'
import { EXAMPLE_OFFERS } from '#renderer/sources/examples/exampleOffers.ts'
import { EXAMPLE_SOURCE } from '#renderer/sources/examples/exampleProvider.ts'
import { keepVisit } from '#renderer/sources/examples/keepVisit.ts'
import { MEMORY_SOURCE } from '#renderer/sources/examples/memoryProvider.ts'
import { FOLDER_SOURCE } from '#renderer/sources/folder/folderProvider.ts'
import { translator } from '#shared/words/translate.ts'

import { App } from '../App.tsx'
import { followVisits } from '../example/followVisits.ts'
import { writtenPreferences } from '../waysIn/writtenPreferences.ts'
import { appPropsOf } from './appPropsOf.ts'
import { askedInAddress } from './askedInAddress.ts'
import { isPossible, type BootState, report } from './bootState.ts'
import { closingLoses } from './closingLoses.ts'
import { composeShell, reloadWhenScriptsAreGone, watchHostWindow } from './composeShell.ts'
import { FailedStart } from './FailedStart.tsx'
import { INTERCHANGE } from './loadInterchange.ts'
import { firstLanguage } from './openedSource.ts'
import { startApp } from './startApp.ts'

registerSourceProvider(FOLDER_SOURCE)
registerSourceProvider(BROWSER_STORAGE_SOURCE)
registerSourceProvider(MEMORY_SOURCE)
registerSourceProvider(EXAMPLE_SOURCE)
registerSourceProvider(hostedProvider())

watchHostWindow()
restoreKeptFragment(window)
leaveKeysToComposing(window)

const element = document.getElementById('root')
if (!element) throw new Error('The page has no root to draw in.')
const root = createRoot(element, {
  // What fails outside of every screen would leave the window empty.
  onUncaughtError(cause) {
    report(page, 'error', 'app', 'the app itself failed', cause)
    renderFailure(cause)
  },
})

const shell = composeShell(translator(firstLanguage()))
const page: BootState = {
  beneath: shell,
  shell,
  sourced: false,
  stored: {},
  openedBy: undefined,
  recents: [],
  choseFrom: undefined,
  visit: undefined,
  ways: registeredConnects().filter(isPossible),
  closing: closingLoses(shell.hostCommands),
  examples: { offers: EXAMPLE_OFFERS, keepAsks: organisationHoldsWork, keepVisit },
  render: renderApp,
}

/** A source that is another than before mounts the app anew; the same one only hands it what has changed. */
function renderApp(...[landing, failed]: Parameters<BootState['render']>): void {
  const props = appPropsOf(page, landing, failed)
  root.render(<App key={sourceKey(props.source)} {...props} />)
}

function renderFailure(cause: unknown): void {
  const startFresh = async () => {
    await writtenPreferences(page, ({ lastScope: _lastScope, ...stored }) => stored)
    renderApp()
  }
  root.render(<FailedStart error={cause} shell={page.shell} onStartFresh={() => void startFresh()} />)
}

/** Fetched early: a person must be able to save a copy even after an update has removed this script from the server. */
function fetchCodecWhenIdle(): void {
  const fetchCodec = () => INTERCHANGE.preload()
  if ('requestIdleCallback' in globalThis) requestIdleCallback(fetchCodec)
  else setTimeout(fetchCodec, 2000)
}

reloadWhenScriptsAreGone(shell, () => page.closing.mayReload(page.shell.source))
const started = startApp(page, askedInAddress()).catch((cause: unknown) => {
  report(page, 'error', 'boot', 'the boot chain rejected', cause)
  renderFailure(cause)
})
followVisits(page, started)
void started.then(fetchCodecWhenIdle)
