import { beforeEach, expect, test, vi } from 'vitest'

import { InMemoryPreferencesStore } from '#renderer/shell/preferences/inMemoryPreferences.ts'
import type { ProviderParts } from '#renderer/shell/sources/providerParts.ts'
import { registerSourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { BROWSER_STORAGE_SOURCE } from '#renderer/sources/browser/browserProvider.ts'

import { composeShell } from './composeShell.ts'

let preferences: InMemoryPreferencesStore | undefined

beforeEach(() => {
  preferences = new InMemoryPreferencesStore()
  registerSourceProvider(BROWSER_STORAGE_SOURCE)
  registerSourceProvider({
    kind: 'memory',
    open: () =>
      ({ source: { provider: 'memory', name: '', key: '' }, preferences }) as unknown as ProviderParts,
  })
})

test('a browser tab begins with its own storage, and has nothing that only the desktop offers', () => {
  const shell = composeShell()
  expect(shell).toMatchObject({ source: { provider: 'browserStorage' }, documents: { downloads: true } })
  expect([shell.agent, shell.updateSettings, shell.documents.print]).toEqual([
    undefined,
    undefined,
    undefined,
  ])
  expect(shell.windowChrome).toEqual({})
})

test('the desktop brings its own files, updates and agents, whatever keeps the work', () => {
  vi.stubGlobal('desktop', { files: {}, settings: {}, agent: {} })
  expect(composeShell()).toMatchObject({
    documents: { id: 'desktop' },
    agent: { id: 'desktop' },
    updateSettings: { id: 'desktop' },
    windowChrome: { backForward: true },
  })
})

test('a browser that refuses all storage begins in memory, and not without a place for preferences', () => {
  vi.stubGlobal('localStorage', undefined)
  expect(composeShell().source.provider).toBe('memory')
  preferences = undefined
  expect(() => composeShell()).toThrow("the 'memory' source brought nowhere to keep a preference")
})
