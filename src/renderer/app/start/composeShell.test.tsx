import { beforeAll, expect, test, vi } from 'vitest'

import { registerSourceProvider } from '#renderer/shell/sources/sourceProvider.ts'
import { BROWSER_STORAGE_SOURCE } from '#renderer/sources/browser/browserProvider.ts'
import { MEMORY_SOURCE } from '#renderer/sources/examples/memoryProvider.ts'

import { composeShell } from './composeShell.ts'

beforeAll(() => {
  registerSourceProvider(BROWSER_STORAGE_SOURCE)
  registerSourceProvider(MEMORY_SOURCE)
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

test('a browser that refuses all storage begins in memory', () => {
  vi.stubGlobal('localStorage', undefined)
  const { source, preferences } = composeShell()
  expect([source.provider, source.transient, preferences.id]).toEqual(['memory', true, 'memory'])
})
