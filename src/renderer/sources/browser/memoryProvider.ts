/*
 * Offers a source that lives in memory alone and reads nothing from the browser. Opening it gives
 * complete parts at once, with no `settled` to wait for, and its notices say from the start that
 * nothing is kept.
 */
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { BrowserChrome } from './BrowserChrome.tsx'
import { KEEPS_NOTHING, ownKeepingNothing } from './browserOwn.ts'

/** For a browser that refuses this site any storage. */
export const MEMORY_SOURCE: SourceProvider = {
  kind: 'memory',
  ...KEEPS_NOTHING,
  chrome: BrowserChrome,
  // No older work is looked for, hence the false; each opening builds its repositories and
  // preferences anew.
  open: (_, { s }) => ({
    repositories: memoryRepositories(undefined, s?.('memory.historyAuthor')),
    preferences: new InMemoryPreferencesStore(),
    source: { provider: 'memory', name: '', key: '', transient: true },
    own: ownKeepingNothing(false),
    historyNoteKey: 'memory.historyNote',
  }),
}
