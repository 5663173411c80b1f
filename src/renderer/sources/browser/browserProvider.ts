/*
 * Opens the source that keeps work in this browser, over the database if there is one and
 * otherwise in memory with older work filled in. `open` answers at once with usable parts;
 * `settled` gives the parts to go on with after the first answer, a block by another tab or the
 * time limit. If the database fails to open, the repositories fall back to memory, the notices are
 * told through `fell`, and `settled` hands out the memory parts instead. The first answer and the
 * filling of memory are each shared promises, so several callers do not start them twice.
 */
import type { KeyValueStore } from '#renderer/host/browserStorage.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { PreferencesStore } from '#renderer/shell/preferences/preferences.ts'
import { WebStoragePreferencesStore } from '#renderer/shell/preferences/webStoragePreferences.ts'
import type { ProviderParts, SourceDescriptor } from '#renderer/shell/sources/providerParts.ts'
import type { OpeningBase, SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import {
  type DatabaseView,
  afterWrites,
  browserRepositories,
} from '#renderer/storage/browser/browserRepositories.ts'
import { fallingBack, made } from '#renderer/storage/browser/chosenRepositories.ts'
import type { EarlierWords } from '#renderer/storage/browser/earlierWork.ts'
import { memoryRepositories, olderWorkInMemory } from '#renderer/storage/browser/memoryRepositories.ts'
import { overOtherTabs, tabChannel } from '#renderer/storage/browser/tabAnnouncements.ts'
import { heldSteps } from '#renderer/storage/heldSteps/heldSteps.ts'
import type { DatabaseAccess } from '#renderer/storage/transactions/indexedDbStore.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { BrowserChrome } from './BrowserChrome.tsx'
import { KEEPS_NOTHING, browserOwn, ownKeepingNothing } from './browserOwn.ts'

interface BrowserOpening {
  readonly storage: KeyValueStore
  readonly database?: DatabaseAccess | undefined
}

export const BROWSER_STORAGE_SOURCE: SourceProvider<BrowserOpening> = {
  kind: 'browserStorage',
  labelKey: 'shell.sourceBrowser',
  describeKey: 'shell.sourceTipBrowser',
  whereKey: 'browser.where',
  riskKey: 'browser.risk',
  keepFailedKey: 'browser.keepFailed',
  refusedWordKey: 'browser.refusedWord',
  removeKey: 'picker.deleteBodyBrowser',
  chrome: BrowserChrome,
  open: openBrowserStorage,
}

const BROWSER_STORAGE: SourceDescriptor = { provider: 'browserStorage', name: '', key: '' }

/** Local writes cost little, so they need not wait for a pause in the work. */
const BROWSER_WRITE_AFTER_MS = 250

/** How long a start waits for the database's first answer. */
const STILL_ANSWERING_MS = 4000

/** Memory with what older versions kept in the browser's texts, for want of anything better. */
interface OlderWork {
  readonly parts: ProviderParts
  /**
   * Whether older work is shown; it decides which wording the notice about keeping nothing uses.
   */
  readonly shown: boolean
}

function openBrowserStorage({ storage, database }: BrowserOpening, base: OpeningBase): ProviderParts {
  const preferences = new WebStoragePreferencesStore(storage)
  // A function rather than a promise, so the older texts are read only when memory is really
  // needed.
  const olderWork = async (): Promise<OlderWork> => {
    const { repositories, shown } = await olderWorkInMemory(storage, base.s?.('memory.historyAuthor'))
    return { parts: keepingNothing(repositories, shown, preferences), shown }
  }
  if (database) return overDatabase(database, storage, preferences, base, olderWork)

  // Shared by the repositories and `settled`, so both lead to the same memory and older work is
  // read once.
  let filling: Promise<OlderWork> | undefined
  const filled = async () => (await (filling ??= olderWork())).parts
  const repositories = made(memoryRepositories(), async () => (await filled()).repositories)
  // Whether older work is shown is not known yet, so this state says false; the settled parts
  // bring a state of their own with the real answer.
  return { ...keepingNothing(repositories, false, preferences), settled: filled }
}

function overDatabase(
  access: DatabaseAccess,
  storage: KeyValueStore,
  preferences: PreferencesStore,
  { diagnostics, s }: OpeningBase,
  olderWork: () => Promise<OlderWork>,
): ProviderParts {
  const warn = (message: string, cause: unknown) =>
    diagnostics.report({ level: 'warn', where: 'browserStorage', message, cause })

  const { repositories, database, earlier } = browserRepositories(access, {
    texts: storage,
    by: s?.('browser.historyAuthor'),
    earlier: s && earlierWords(s),
  })
  const { own, heard, fell, answering } = browserOwn(database, earlier)
  // Wrapped before the other tabs are involved: `heard` passes the storage's fullness on to the
  // notices, and a refusal to keep the site is only reported as a warning.
  const written = afterWrites(repositories.scopes, database, heard, (cause) =>
    warn('the browser was not asked to keep this site', cause),
  )
  const channel = tabChannel()
  // Without a channel there is nothing to tell other tabs: the written scopes are used directly
  // and the parts have no `changes`.
  const told = channel && overOtherTabs(written, channel)

  let inMemory: Promise<OlderWork> | undefined
  const chosen = fallingBack({ ...repositories, scopes: told?.scopes ?? written }, async (cause) => {
    warn('the database would not open; nothing is kept', cause)
    // Assigned before the wait, so `settled` and `left` can tell that memory has taken over even
    // while it is still being filled.
    inMemory = olderWork()
    const { parts, shown } = await inMemory
    // Told only after the older work has been read, because the notice needs to know whether any
    // is shown.
    fell(shown)
    return parts.repositories
  })

  let starting: Promise<FirstAnswer> | undefined
  // `settled` and `left` may both ask, in either order; they share one first answer and one time
  // limit.
  const started = () => (starting ??= firstAnswer(chosen, database, answering))
  const held = heldSteps('browser', storage)
  const parts: ProviderParts = {
    repositories: chosen,
    preferences,
    source: BROWSER_STORAGE,
    own,
    historyNoteKey: 'browser.historyNote',
    ...(told && { changes: told.changes }),
    writeAfterMs: BROWSER_WRITE_AFTER_MS,
    heldSteps: {
      ...held,
      // Without the database they wait for a later start: they would hold this one up, or be lost in memory.
      left: async () => ((await started()) === 'answered' && !inMemory ? held.left() : []),
    },
  }
  // The order matters: asking for the tree is what brings a failed opening to light, so `inMemory`
  // is looked at afterwards. After 'blocked' or 'late' with no failure so far, it is unset and the
  // database's parts are returned.
  const settled = async () => {
    await started()
    return (await inMemory)?.parts ?? parts
  }
  return { ...parts, settled }
}

type FirstAnswer = 'answered' | 'blocked' | 'late'

/** Waits until the database has answered, but not for long, and not while another tab holds it up. */
async function firstAnswer(
  { scopes }: Repositories,
  database: DatabaseView,
  answering: (isSo: boolean) => void,
): Promise<FirstAnswer> {
  // A failure counts as an answer too, since it ends the waiting just as well. Handling both
  // outcomes also keeps a late failure from becoming an unhandled rejection.
  const answered = scopes.tree().then(
    () => 'answered' as const,
    () => 'answered' as const,
  )
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<'late'>((resolve) => {
    timer = setTimeout(() => resolve('late'), STILL_ANSWERING_MS)
  })
  // Replaced as soon as the promise below is created, because its executor runs at once.
  let stop = () => {}
  const held = new Promise<'blocked'>((resolve) => {
    stop = blocked(database, () => resolve('blocked'))
  })

  const first = await Promise.race([answered, late, held])
  // The losers of the race are not cancelled by it, so the timer and the listener have to be
  // removed here.
  clearTimeout(timer)
  stop()
  // After 4000 ms the start goes on and the notice stays until the tree arrives or fails. A
  // blocked database does not set it, as its standing has a strip of its own.
  if (first === 'late') {
    answering(true)
    void answered.then(() => answering(false))
  }
  return first
}

/** Calls back once, as soon as another tab holds the database up. */
function blocked(database: DatabaseView, callback: () => void): () => void {
  // A listener hears only of later changes, so a block that already stands has to be looked up
  // first.
  if (database.standing() === 'blocked') {
    callback()
    return () => {}
  }
  return database.onStanding((standing) => {
    if (standing === 'blocked') callback()
  })
}

/**
 * Each call makes a new `own`, which is already in the state of keeping nothing; notices drawn
 * from an earlier `own` are not moved by it.
 */
function keepingNothing(
  repositories: Repositories,
  shown: boolean,
  preferences: PreferencesStore,
): ProviderParts {
  return {
    repositories,
    preferences,
    source: { ...BROWSER_STORAGE, transient: true },
    own: ownKeepingNothing(shown),
    historyNoteKey: 'memory.historyNote',
    sayings: KEEPS_NOTHING,
  }
}

/**
 * Translated once at opening, so these words stay in the language of that moment.
 */
function earlierWords(s: Translate): EarlierWords {
  return {
    earlier: s('browser.broughtOver'),
    again: s('browser.broughtOverAgain'),
    beforeAgain: s('browser.beforeBringingAgain'),
  }
}
