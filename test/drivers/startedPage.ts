import { vi } from 'vitest'

import type { Examples, BootState, Way } from '#renderer/app/start/bootState.ts'
import { closingLoses } from '#renderer/app/start/closingLoses.ts'
import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { StoredPreferences } from '#renderer/shell/preferences/storedPreferences.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import type { Diagnostics, Shell } from '#renderer/shell/sources/shell.ts'
import { type Connect, registerSourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

interface StartedPage {
  readonly stored?: StoredPreferences
  readonly ways?: readonly Way[]
  readonly parts?: Partial<ProviderParts>
  readonly examples?: Examples
}

/** The state of a page over memory, which notes what it draws and reports. */
export function startedPage({ stored = {}, ways = [], parts, examples }: StartedPage = {}) {
  const report = vi.fn<Diagnostics['report']>()
  const render = vi.fn<BootState['render']>()
  const shell = {
    diagnostics: { report, recent: () => [] },
    repositories: memoryRepositories(),
    preferences: new InMemoryPreferencesStore(stored),
    source: { provider: 'memory', name: '', key: '' },
    ...parts,
  } as unknown as Shell
  const page: BootState = {
    beneath: shell,
    shell,
    sourced: false,
    stored,
    openedBy: undefined,
    recents: [],
    choseFrom: undefined,
    visit: undefined,
    ways,
    closing: closingLoses(undefined),
    examples,
    render,
  }
  const said = () => report.mock.calls.map(([{ message }]) => message)
  return { page, render, said, at: () => `${page.shell.source.provider}:${page.shell.source.key}` }
}

/** A kind of place that opens over memory at any name; `again` for one that closes when it is left. */
export function wayTo(kind: string, connect: Partial<Connect> = {}, again = false): Way {
  registerSourceProvider({
    kind,
    open(opening) {
      const key = String(opening)
      return {
        repositories: memoryRepositories(),
        source: { provider: kind, name: key, key },
        ...(again && { again: () => `${key}, again` }),
      }
    },
  })
  return { kind, connect: { labelKey: kind, open: async () => 'first', ...connect } }
}
