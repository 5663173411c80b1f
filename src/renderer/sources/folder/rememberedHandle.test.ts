import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import { FOLDER_SOURCE } from './folderProvider.ts'

test('a folder that was chosen opens at the next start only once it has been opened', async () => {
  const handle = { kind: 'directory', name: 'work', queryPermission: async () => 'granted' }
  vi.stubGlobal('indexedDB', new IDBFactory())
  vi.stubGlobal('IDBKeyRange', IDBKeyRange)
  vi.stubGlobal('showDirectoryPicker', async () => handle)
  // A browser keeps its own handles with all that they can do.
  vi.stubGlobal('structuredClone', (value: unknown) => value)

  const { open, remember, resume } = FOLDER_SOURCE.connect!
  const opening = (await open())!
  expect(await resume!({})).toBeUndefined()
  await remember!({}, opening)
  expect(await resume!({})).toMatchObject({ name: 'work' })
})
