import { browserDatabase, openStore } from '#renderer/host/browserStorage.ts'
import type { DirectoryHandleLike } from '#renderer/storage/folder/handles/directoryHandle.ts'

/** What a browser's folder handles offer beyond the files; not every browser has them. */
interface GrantedHandle extends DirectoryHandleLike {
  queryPermission?(wanted: typeof READ_AND_WRITE): Promise<PermissionState>
}

interface FolderPicker {
  showDirectoryPicker?(wanted: typeof READ_AND_WRITE): Promise<GrantedHandle>
}

const DATABASE = 'tolmar.handles'
const STORE = 'handles'
const KEY = 'workingDirectory'
const READ_AND_WRITE = { mode: 'readwrite' } as const

const picker = () => globalThis as FolderPicker

export function canChooseDirectory(): boolean {
  return picker().showDirectoryPicker !== undefined && browserDatabase() !== undefined
}

/**
 * Asks the person for a folder; nothing where they closed the picker. It is remembered only once it is open: they may
 * yet decide to stay where they are, or the folder may not open.
 */
export async function chooseDirectory(): Promise<DirectoryHandleLike | undefined> {
  try {
    return await picker().showDirectoryPicker?.(READ_AND_WRITE)
  } catch (cause) {
    if (isCancelled(cause)) return undefined
    throw cause
  }
}

const isCancelled = (cause: unknown) => cause instanceof Error && cause.name === 'AbortError'

export async function rememberDirectory(handle: DirectoryHandleLike): Promise<void> {
  await transact('readwrite', (store) => store.put(handle, KEY))
}

export async function forgetDirectory(): Promise<void> {
  await transact('readwrite', (store) => store.delete(KEY))
}

export async function rememberedDirectory(): Promise<DirectoryHandleLike | undefined> {
  return (await transact('readonly', (store) => store.get(KEY))) as DirectoryHandleLike | undefined
}

/** Whether the browser lets this page into the folder without asking, as a start must not. */
export async function mayUse(handle: GrantedHandle): Promise<boolean> {
  return (await handle.queryPermission?.(READ_AND_WRITE).catch(() => 'denied')) === 'granted'
}

/** A handle that cannot be kept or found is one that nobody remembers, so this never fails. */
async function transact(
  mode: IDBTransactionMode,
  ask: (store: IDBObjectStore) => IDBRequest,
): Promise<unknown> {
  const factory = browserDatabase()?.factory
  const database = factory && (await openStore(factory, DATABASE, STORE).catch(() => undefined))
  if (!database) return undefined
  try {
    return await new Promise((resolve) => {
      const transaction = database.transaction(STORE, mode)
      const request = ask(transaction.objectStore(STORE))
      transaction.oncomplete = () => resolve(request.result)
      transaction.onabort = () => resolve(undefined)
    })
  } catch {
    return undefined
  } finally {
    database.close()
  }
}
