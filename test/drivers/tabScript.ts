import { browserDatabase, browserStorage } from '#renderer/host/browserStorage.ts'
import { ConsoleDiagnostics } from '#renderer/host/consoleDiagnostics.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import { BROWSER_STORAGE_SOURCE } from '#renderer/sources/browser/browserProvider.ts'
import { recoverHeld } from '#renderer/storage/heldSteps/recoverHeld.ts'

/** What runs in each tab of `browserTabs`. */
export const tab = {
  parts: opened(),
  recover: () => recoverHeld(tab.parts.repositories.scopes, tab.parts.heldSteps),
  /** Opens the source anew, as a page that is loaded again does. */
  start: () => void (tab.parts = opened()),
  /** Clears what the browser has stored for this site; tabs that are open have to start again. */
  clear() {
    localStorage.clear()
    return new Promise<void>((resolve) => {
      indexedDB.deleteDatabase('tolmar.repositories').onsuccess = () => resolve()
    })
  },
}

function opened(): ProviderParts {
  const opening = { storage: browserStorage()!, database: browserDatabase() }
  return BROWSER_STORAGE_SOURCE.open(opening, { diagnostics: new ConsoleDiagnostics() }) as ProviderParts
}
