import { IDBFactory, IDBKeyRange } from 'fake-indexeddb'
import { expect, test, vi } from 'vitest'

import { FOLDER_SOURCE } from './folderProvider.ts'
import { unopenedFolder } from './unopenedFolder.ts'

const { open, remember, resume } = FOLDER_SOURCE.connect!

/** The person of a tab chooses the folder “work”. */
async function chosenFolder() {
  const queryPermission = vi.fn(async () => 'granted')
  const handle = { kind: 'directory', name: 'work', queryPermission }
  vi.stubGlobal('indexedDB', new IDBFactory())
  vi.stubGlobal('IDBKeyRange', IDBKeyRange)
  vi.stubGlobal('showDirectoryPicker', async () => handle)
  // A browser keeps its own handles with all that they can do.
  vi.stubGlobal('structuredClone', (value: unknown) => value)
  return { opening: (await open())!, queryPermission }
}

test('a folder opens again at the next start once it has been opened, and is named where the browser would ask first', async () => {
  const { opening, queryPermission } = await chosenFolder()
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

test('a folder into which a copy had stopped opens again at each start once somebody works in it after all', async () => {
  const { opening } = await chosenFolder()
  const stopped = { ...(await remember!({}, opening)), adoptingFolders: ['work'] }
  expect(await resume!(stopped)).toBeUndefined()
  expect(await resume!(await remember!(stopped, opening))).toMatchObject({ name: 'work' })
})
