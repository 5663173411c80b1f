import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { OpenShell } from '#renderer/shell/sources/useShell.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

/** The shell in a browser tab over work in memory, with whatever else a source or a host brings. */
export function openShell(
  repositories: Repositories = memoryRepositories(),
  brought: Partial<OpenShell> = {},
): OpenShell {
  const hostControls = { editInField: () => false, copyText: async () => {}, reload() {} }
  const shell: Partial<OpenShell> = {
    repositories,
    source: { provider: 'browser', name: '', key: '' },
    kind: {},
    preferences: new InMemoryPreferencesStore(),
    diagnostics: { report() {}, recent: () => [] },
    hostControls: hostControls as unknown as OpenShell['hostControls'],
    windowChrome: {},
    showTitle() {},
    ...brought,
  }
  return shell as OpenShell
}
