import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import { FOLDER_SOURCE } from './folderProvider.ts'
import { unopenedFolder } from './unopenedFolder.ts'

test('a folder opens again at the next start once it has been opened, and is named where the browser would ask first', async () => {
  const queryPermission = vi.fn(async () => 'granted')
  const handle = { kind: 'directory', name: 'work', queryPermission }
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
  expect(unopenedFolder.now()).toBeUndefined()

  queryPermission.mockResolvedValue('prompt')
  expect(await resume!({})).toBeUndefined()
  expect(unopenedFolder.now()).toBe('work')
  await remember!({}, opening)
  expect(unopenedFolder.now()).toBeUndefined()
})
