/** The browser's storage of texts by key; each of these may fail when it is refused or full. */
export interface KeyValueStore {
  getItem(key: string): string | null
  setItem(key: string, value: string): void
  removeItem(key: string): void
  /** All at once, so that a caller may remove keys on its way through them. */
  keys(): readonly string[]
}

const PROBE = '__tolmar-probe__'

/** Nothing where the browser refuses this site any storage. A full one still holds the person's work. */
export function browserStorage(): KeyValueStore | undefined {
  try {
    const storage = localStorage
    return takesProbe(storage) ? keyValueStore(storage) : undefined
  } catch {
    return undefined
  }
}

function keyValueStore(storage: Storage): KeyValueStore {
  return {
    getItem: (key) => storage.getItem(key),
    setItem: (key, value) => storage.setItem(key, value),
    removeItem: (key) => storage.removeItem(key),
    keys: () =>
      Array.from({ length: storage.length }, (_, at) => storage.key(at)).filter((key) => key !== null),
  }
}

/** The browser's database, with its storage manager where it has one. */
export function browserDatabase() {
  try {
    const { indexedDB: factory, IDBKeyRange: keyRange, navigator } = globalThis as Partial<typeof globalThis>
    if (!factory || !keyRange) return undefined
    const { storage: manager } = (navigator ?? {}) as Partial<Navigator>
    return { factory, keyRange, ...(manager && { manager }) }
  } catch {
    return undefined
  }
}

/** Opens a database that holds one store, and makes it where there is none yet. */
export function openStore(factory: IDBFactory, database: string, store: string): Promise<IDBDatabase> {
  return new Promise((resolve, reject) => {
    const request = factory.open(database, 1)
    request.onupgradeneeded = () => request.result.createObjectStore(store)
    request.onsuccess = () => resolve(request.result)
    request.onerror = () => reject(request.error ?? new Error('the database would not open'))
  })
}

function takesProbe(storage: Storage): boolean {
  try {
    storage.setItem(PROBE, PROBE)
    storage.removeItem(PROBE)
    return true
  } catch (cause) {
    return cause instanceof DOMException && cause.name === 'QuotaExceededError' && storage.length > 0
  }
}
