/*
 * Runs the people register and the settings files against temporary folders on disk. The tests
 * drive the public methods, then look at the files themselves, because much of what is promised
 * concerns bytes that must stay as they were: a change without effect, or a register that cannot
 * be written, leaves the text identical.
 */
import { readFile, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { landed } from '#renderer/model/repositories/scopeWork.ts'
import { PEOPLE_PATH } from '#shared/files/settingsFolder.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { openedFolder } from '#test/drivers/openedFolder.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { bringPeopleIntoFolder, FolderPeopleRepository } from './folderPeopleRepository.ts'
import { FileSystemFolderSettings } from './folderSettingsFiles.ts'

const open = (root: string) => new FolderPeopleRepository(openedFolder(grantedFolder(root)).tree)

test('the register of a folder tells what changed since, and writes only what has changed', async () => {
  const root = await temporaryFolder()
  const people = open(root)
  const { revision: empty } = await people.list()
  const { person: ada, revision } = landed(await people.add({ name: 'Ada' }))
  const { person: bob } = landed(await people.add({ name: 'Bob' }))
  const { pair } = landed(await people.answerDistinct(ada.id, bob.id, '2026-01-01'))
  expect(await people.since(revision)).toMatchObject({ changed: [bob], removed: [], distinct: [pair] })

  landed(await people.forget(bob.id, '2026-01-02'))
  landed(await people.remove(bob.id))
  // Bob came and went after the empty revision. He is in neither list, because `removed` names
  // only people whom the old revision held.
  expect(await people.since(empty)).toMatchObject({ changed: [ada], removed: [] })
  const text = await readFile(join(root, PEOPLE_PATH), 'utf8')
  // Ada is there already and Bob was removed, so bringing both in changes nothing and the file
  // keeps its bytes.
  await bringPeopleIntoFolder(grantedFolder(root), { people: [ada, bob] })
  expect(await readFile(join(root, PEOPLE_PATH), 'utf8')).toBe(text)

  const again = open(root)
  expect(await again.list()).toEqual(await people.list())
  // Revisions are remembered per instance. This one has seen only the latest, so it cannot tell
  // what changed since an earlier one.
  expect(await again.since(revision)).toBeUndefined()
})

test.each([
  { what: 'a later version', text: '{"version": 99, "people": []}' },
  { what: 'nobody who knows the form', text: '<<<<<<< ours' },
])('a register written by $what is not written over', async ({ text }) => {
  const root = await temporaryFolder({ [PEOPLE_PATH]: text })
  await expect(open(root).add({ name: 'Ada' })).rejects.toMatchObject({ key: 'people.unwritable' })
  expect(await readFile(join(root, PEOPLE_PATH), 'utf8')).toBe(text)
})

test('settings of this machine that do not read are kept beside the new ones', async () => {
  // The text breaks off in the middle, so it is no JSON and cannot be merged with the patch.
  const root = await temporaryFolder({ '.brackwyn-architecture/local.json': '{"git": ' })
  const settings = new FileSystemFolderSettings(grantedFolder(root))
  await settings.writeLocal({ git: { pullOnOpen: true } })
  expect(await settings.readLocal()).toEqual({ git: { pullOnOpen: true, pushAfterSnapshot: false } })
  expect((await filesIn(root))['.brackwyn-architecture/local.json.unread']).toBe('{"git": ')

  // The name is trimmed on reading: " Old " comes back as "Old".
  await writeFile(join(root, '.brackwyn-architecture/folder.json'), '{"organisation": {"name": " Old "}}')
  expect(await settings.readFolder()).toEqual({ legacyOrganisationName: 'Old' })
})
