import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { SettingsOwner } from '#renderer/model/repositories/repositories.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import type { PointsAtPerson } from '#renderer/model/treeIndex/pointsAtPerson.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { ShellError } from '#shared/words/shellError.ts'
import { openPeople, press } from '#test/drivers/openPeople.tsx'

import { whatWeHold } from './whatWeHold.ts'

test('a shorter time asks first when it forgets names, and changes nothing else', async () => {
  const { repositories } = await openPeople({
    people: { 'Ada Lind': { leftOn: '2026-06-01' } },
    place: () => ({ tab: 'privacy' }),
  })
  const days = await screen.findByLabelText(/^Forget the name/)
  await userEvent.clear(days)
  await userEvent.type(days, '1.5')
  expect(screen.getByRole<HTMLButtonElement>('button', { name: 'Save' }).disabled).toBe(true)
  await userEvent.clear(days)
  await userEvent.type(days, '3{Enter}')
  await press('Cancel')
  expect(await repositories.settings.read({ of: 'organisation' })).toEqual({})
  await press('Save')
  await press('Save and forget')
  await waitFor(async () =>
    expect(await repositories.settings.read({ of: 'organisation' })).toEqual({ people: { keepNameDays: 3 } }),
  )
})

test('a rule on names that does not read is not written over, and the file to mend is named', async () => {
  const kept = memoryRepositories()
  const read = async ({ of }: SettingsOwner) => {
    if (of === 'organisation') throw new ShellError('folder.unreadSettings', { files: 'torn.json' })
    return {}
  }
  await openPeople({
    place: () => ({ tab: 'privacy' }),
    register: { repositories: { ...kept, settings: { ...kept.settings, read } } },
  })
  expect((await screen.findByRole('alert')).textContent).toContain('torn.json')
  expect(screen.queryByRole('button', { name: 'Save' })).toBeNull()
})

const person = { id: 'ada', pseudonym: 'KIWI', kind: 'internal', state: 'active', name: 'Ada Lind' } as const
const pointsAt: PointsAtPerson = {
  pointers: [
    { kind: 'element', id: 'crm', title: 'CRM', field: 'owner', person: 'ada', scope: 'sales' },
    {
      kind: 'decision',
      id: 'd',
      label: 'ADR-0001',
      title: 'One CRM',
      field: 'signer',
      signedAs: 'Ada Young',
      person: 'ada',
      scope: '',
    },
  ],
  byRule: [{ kind: 'domain', scope: '', id: '', name: '', day: '2026-06-15' }],
  comments: [
    { scope: 'sales', name: 'CRM', at: '2026-06-01T09:00:00Z', body: 'Too\nslow' },
    { scope: 'sales', name: 'CRM', at: '2026-06-02T09:00:00Z', body: '' },
  ],
  lines: [{ scope: 'sales', unit: 'Desk', role: 'Seller', kind: 'solid' }],
}

test('the report on a person holds all that names them, in lines that one can read', () => {
  const assignment: HeldAssignment = {
    id: 'a',
    scope: 'sales',
    unit: 'Desk',
    unitId: 'desk',
    role: 'Head',
    share: 0.25,
    acting: true,
    from: '2026-01-01',
  }
  const found = {
    people: [person, { ...person, id: 'a2', mergedInto: 'ada' }],
    isMe: true,
    assignments: [assignment],
    pointsAt,
  }
  expect(whatWeHold(person, found)).toEqual({
    register: { ...person, email: null, leftOn: null, forgottenOn: null },
    mergedFrom: ['a2'],
    thisIsMe: true,
    assignments: ['Head in Desk (sales), 25%, acting, 2026-01-01 – …'],
    namedIn: ['CRM (sales): owner'],
    signed: ['ADR-0001 One CRM (the organisation), signed as Ada Young'],
    derived: ['Owner of the domain the organisation on 2026-06-15, worked out from the role'],
    mentions: [],
    comments: ['CRM (sales), 2026-06-01: Too slow', 'CRM (sales), 2026-06-02: removed'],
    reportingLines: ['Seller in Desk (sales) reports to this person, solid'],
  })
  expect(whatWeHold({ ...person, state: 'forgotten' }, found).signed).toEqual([
    'ADR-0001 One CRM (the organisation), signed',
  ])
})
