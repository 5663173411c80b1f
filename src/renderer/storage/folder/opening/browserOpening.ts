import { storeHere } from '../../transactions/storeHere.ts'
import type { TransactionalStore } from '../../transactions/transactionalStore.ts'
import { browserFolderGit } from '../git/browserGit.ts'
import type { DirectoryHandleLike } from '../handles/directoryHandle.ts'
import { BrowserFolder, type FolderKind } from './browserFolder.ts'
import type { FolderOpening, LocalStore, PersonStore } from './folderOpening.ts'
import { landingStore } from './landingStore.ts'

/** A folder that the person has granted to this tab. Without a database nothing is remembered beside it. */
export function browserOpening(
  handle: DirectoryHandleLike,
  store: TransactionalStore | undefined = storeHere(),
): FolderOpening {
  const { name } = handle
  const opening = { handle, name, root: name }
  if (!store) return opening

  const folder = new BrowserFolder(store, handle)
  return {
    ...opening,
    folderKey: () => folder.folderKey(),
    git: browserFolderGit(folder, handle),
    historyNoteKey: 'folder.historyNoteBrowser',
    steps: keptMap(folder, 'step'),
    places: keptMap(folder, 'place'),
    stamps: keptMap(folder, 'stamp'),
    landing: landingStore(store, () => folder.folderKey()),
    person: browserPersonSettings(folder),
  }
}

/** One object, kept field by field, so that a write stores only what has changed since. */
export function keptMap<Fields extends Readonly<Record<string, unknown>>>(
  folder: BrowserFolder,
  kind: FolderKind,
): LocalStore<Fields> {
  /** The fields as this page last read or wrote them. */
  let known = new Map<string, string>()
  return {
    async read() {
      const fields = await folder.all(kind)
      known = new Map(fields.map(({ name, value }) => [name, JSON.stringify(value)]))
      if (fields.length === 0) return undefined
      return Object.fromEntries(fields.map(({ name, value }) => [name, value])) as Fields
    },
    async write(next) {
      const texts = new Map(Object.entries(next).map(([name, value]) => [name, JSON.stringify(value)]))
      const moved = [...new Set([...texts.keys(), ...known.keys()])].filter(
        (name) => texts.get(name) !== known.get(name),
      )
      const keys = await Promise.all(moved.map((name) => folder.keyOf(kind, name)))
      await folder.store.transaction(['folderData'], 'write', async (tx) => {
        for (const [at, name] of moved.entries()) {
          if (texts.has(name)) tx.put('folderData', keys[at]!, next[name])
          else tx.delete('folderData', keys[at]!)
        }
      })
      known = texts
    },
  }
}

/** What another tab has written meanwhile goes too, where the next settings lack it. */
export function browserPersonSettings(folder: BrowserFolder): PersonStore {
  const kept = keptMap(folder, 'person')
  return {
    read: async () => (await kept.read()) ?? {},
    async write(settings) {
      await kept.read()
      await kept.write(structuredClone(settings))
    },
  }
}
