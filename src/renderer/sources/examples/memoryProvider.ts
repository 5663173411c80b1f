import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { KEEPS_NOTHING } from '../browser/browserOwn.ts'
import { MemoryNotice } from './MemoryNotice.tsx'

/** For a browser that refuses this site any storage. */
export const MEMORY_SOURCE: SourceProvider = {
  kind: 'memory',
  ...KEEPS_NOTHING,
  chrome: MemoryNotice,
  open: (_, { s }) => ({
    repositories: memoryRepositories(undefined, s?.('memory.historyAuthor')),
    preferences: new InMemoryPreferencesStore(),
    source: { provider: 'memory', name: '', key: '', transient: true },
    historyNoteKey: 'memory.historyNote',
  }),
}
