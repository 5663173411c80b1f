import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { bringIn } from '#renderer/storage/workingFile/bringIn.ts'

import { KEEPS_NOTHING } from '../browser/browserOwn.ts'
import { copyExampleInto } from './copyExampleInto.ts'

/** An example that a person looks around in. Each opening is a copy of its own, gone when it is left. */
export const EXAMPLE_SOURCE: SourceProvider<{ readonly offer: ExampleOffer }> = {
  kind: 'example',
  ...KEEPS_NOTHING,
  async open({ offer }, { s, shell }) {
    const { scopes, ...people } = await offer.load()
    const repositories = memoryRepositories(undefined, s?.('memory.historyAuthor'))
    const [top, ...rest] = copyExampleInto({ path: offer.path, scopes }, ROOT_SCOPE)
    if (top) await bringIn(repositories, { top, rest, ...people, unopened: [] })
    return {
      repositories,
      // The person's language and theme go on applying.
      preferences: shell?.preferences ?? new InMemoryPreferencesStore(),
      source: { provider: 'example', name: offer.label, key: offer.key, transient: true },
      historyNoteKey: 'memory.historyNote',
    }
  },
}
