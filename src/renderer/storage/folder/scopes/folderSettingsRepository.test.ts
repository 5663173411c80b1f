import { expect, test } from 'vitest'

import { addDays, today } from '#renderer/model/kinds/storedDays.ts'
import { applyPolicy } from '#renderer/model/repositories/applyPolicy.ts'
import { ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { readRegister } from '#renderer/shell/people/registerReader.ts'
import { grantedFolder } from '#test/drivers/grantedFolder.ts'
import { openedFolder } from '#test/drivers/openedFolder.ts'
import { filesIn, temporaryFolder } from '#test/drivers/temporaryFolder.ts'

const FILE = '.brackwyn-architecture/organisation.json'
const ORGANISATION = { of: 'organisation' } as const

test('shared settings that a merge broke are kept beside the new ones', async () => {
  const root = await temporaryFolder({ [FILE]: '<<<<<<< HEAD', [`${FILE}.unread`]: 'earlier' })
  const { settings } = openedFolder(grantedFolder(root)).repositories
  await expect(settings.read(ORGANISATION)).rejects.toMatchObject({ params: { files: FILE } })
  await settings.write(ORGANISATION, { a: 1 })
  expect(await filesIn(root)).toEqual({
    [FILE]: '{\n  "a": 1\n}\n',
    [`${FILE}.unread`]: 'earlier',
    [`${FILE}.unread-2`]: '<<<<<<< HEAD',
  })
})

test('while a merge is open in the policy on names, none is forgotten, and agents are told none', async () => {
  const { repositories } = openedFolder(grantedFolder(await temporaryFolder({ [FILE]: '<<<<<<< HEAD' })))
  await ensureScope(repositories.scopes, 'sales', { name: 'Sales' })
  const ada = { id: 'ada', pseudonym: 'A', kind: 'internal', state: 'left', name: 'Ada' } as const
  await repositories.people.bringIn([{ ...ada, leftOn: '2020-01-01' }])
  await applyPolicy(repositories, addDays(today(), 1)).catch(() => {})
  expect(await readRegister(repositories, undefined)).toMatchObject({
    people: [{ name: 'Ada' }],
    policy: { agentsSee: 'pseudonyms' },
  })
})

test('settings that cannot be read are not replaced, and nobody sets those of a scope that is gone', async () => {
  const root = await temporaryFolder({ [FILE]: '{"a": 1}' })
  const { settings } = openedFolder(grantedFolder(root, { hides: (path) => path === FILE })).repositories
  await expect(settings.write(ORGANISATION, { b: 2 })).rejects.toThrow('refused')
  expect(await filesIn(root)).toEqual({ [FILE]: '{"a": 1}' })
  expect(await settings.read({ of: 'scope', scope: 'nobody' })).toEqual({})
  await expect(settings.write({ of: 'scope', scope: 'nobody' }, { b: 2 })).rejects.toMatchObject({
    key: 'shell.scopeGone',
  })
})
