import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { readWhole } from '#renderer/model/repositories/readWhole.ts'
import { bareScope } from '#renderer/model/scopes/scopeSummary.ts'

import { memoryRepositories } from '../browser/memoryRepositories.ts'
import { carryScopes } from './packWorkingFile.ts'
import { WORKING_FILE_INTERCHANGE } from './workingFileInterchange.ts'

const { bringIn, check, open } = WORKING_FILE_INTERCHANGE

const scope = (path: string, model: Partial<StoredModel>) => {
  const bare = bareScope(path, path || 'Acme')
  return { ...bare, model: { ...bare.model, ...model } }
}
const crm = { id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' } as const

test.each([
  { at: 'sales', refs: ['', 'it', 'sales/it'] },
  { at: 'partner', refs: ['', 'it', 'partner/it'] },
])('a scope that is opened at $at still names what lay beside it', async ({ at, refs }) => {
  const elements = ['', 'it', 'sales/it'].map((ref, number) => ({ ...crm, id: `crm${number}`, ref }))
  const { bytes } = await carryScopes([scope('sales', { elements }), scope('sales/it', {})])
  const file = await open(bytes, at)
  expect(file).toMatchObject({ top: { model: { elements: refs.map((ref) => ({ ref })) } } })
})

test('an organisation that is opened in a scope of another names its own scopes, not those of the other', async () => {
  const { bytes } = await carryScopes([
    scope('', {}),
    scope('hr', { elements: [{ ...crm, ref: 'sales' }] }),
    scope('sales', { elements: [crm] }),
  ])
  const there = memoryRepositories()
  const file = await open(bytes, 'partner')
  if ('refused' in file) throw new Error(file.refused)
  await bringIn(there, file)

  const [hr] = await readWhole(there, ['partner/hr'])
  expect(hr?.model.elements.map(({ ref }) => ref)).toEqual(['partner/sales'])
  expect((await check(file, (paths) => readWhole(there, paths))).short).toBeUndefined()
})
