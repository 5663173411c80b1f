import { expect, onTestFinished, test, vi } from 'vitest'

import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'

import { addDays, today } from '../kinds/storedDays.ts'
import type { RegisterEntry } from '../people/registerEntry.ts'
import { applyPolicy } from './applyPolicy.ts'
import { ensureScope } from './changeScopes.ts'
import { policyPatch } from './namesPolicy.ts'

test('names and entries whose days have come go together, and nobody else’s', async () => {
  const entry = (id: string, more: Partial<RegisterEntry>): RegisterEntry => ({
    id,
    pseudonym: id.toUpperCase(),
    kind: 'internal',
    state: 'left',
    ...more,
  })
  const stays = [
    entry('here', { state: 'active', name: 'Ada' }),
    entry('lately', { name: 'Bob', leftOn: '2026-04-20' }),
  ]
  const repositories = memoryRepositories()
  const { people, settings } = repositories
  await settings.write({ of: 'organisation' }, policyPatch({ keepNameDays: 30, removeAfterDays: 60 }))
  await people.bringIn([
    ...stays,
    entry('due', { name: 'Cy', email: 'cy@acme.example', leftOn: '2026-03-01' }),
    entry('gone', { state: 'forgotten', leftOn: '2025-01-01', forgottenOn: '2026-01-01' }),
    entry('double', { mergedInto: 'gone' }),
  ])

  await expect(applyPolicy(repositories, '2026-05-01')).resolves.toBe(true)
  const due = entry('due', { state: 'forgotten', leftOn: '2026-03-01', forgottenOn: '2026-05-01' })
  const after = await people.list()
  expect(after.people).toEqual(expect.arrayContaining([...stays, due]))
  expect([after.people.length, after.removed.toSorted()]).toEqual([3, ['double', 'gone']])

  await expect(applyPolicy(repositories, '2026-05-01')).resolves.toBe(false)
  expect((await people.list()).revision).toBe(after.revision)
})

test('a clock that runs years ahead takes no names, also after work was saved by it', async () => {
  const repositories = memoryRepositories()
  const ahead = addDays(today(), 4000)
  const left = { id: 'ada', pseudonym: 'A', kind: 'internal', state: 'left', name: 'Ada' } as const
  await repositories.people.bringIn([{ ...left, leftOn: today() }])
  await expect(applyPolicy(repositories, ahead)).resolves.toBe(false)

  vi.useFakeTimers({ now: Date.parse(`${ahead}T12:00:00Z`), toFake: ['Date'] })
  onTestFinished(() => void vi.useRealTimers())
  await ensureScope(repositories.scopes, 'sales', { name: 'Sales' })
  await expect(applyPolicy(repositories, ahead)).resolves.toBe(false)
  expect((await repositories.people.list()).people).toMatchObject([{ name: 'Ada' }])
})
