import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { choose, openPeople, press } from '#test/drivers/openPeople.tsx'

const entries = { one: 'Ada Lind', other: 'Ada Lindt' }

test('a pair that may be one person is told apart, and offered again once that is taken back', async () => {
  const { kept } = await openPeople({
    people: { 'Ada Lind': {}, 'Ada Lindt': {}, 'Bo Bell': {} },
    place: () => ({ tab: 'review' }),
  })
  await press(/^Ada Lindt? and Ada Lindt? are not the same person$/)
  await press('1 pair that is not the same person')
  expect(screen.queryByRole('button', { name: /^Merge/ })).toBeNull()
  await press(/^Take back/)
  await press(/^Merge/)
  await userEvent.click(screen.getByRole('radio', { name: new RegExp(`^${entries.other}`) }))
  await press('Merge')
  await waitFor(async () =>
    expect((await kept()).filter(({ mergedInto }) => mergedInto === undefined)).toHaveLength(2),
  )
  await waitFor(() => expect(screen.queryByRole('tab', { name: /Listed twice/ })).toBeNull())
})

test('of names that a machine numbered the pairs come a hundred at a time', async () => {
  const numbered = Array.from({ length: 15 }, (_, at) => [`Person${at + 10}`, {}])
  await openPeople({ people: Object.fromEntries(numbered), place: () => ({ tab: 'review' }) })
  const pairs = () => screen.getAllByText('Merge…').length
  const more = await screen.findByText('Show more')
  expect(pairs()).toBe(100)
  await userEvent.click(more)
  expect(pairs()).toBe(105)
  expect(more.isConnected).toBe(false)
})

test.each([
  { from: '2026-07-01', answer: 'Merge, still here', state: 'active' },
  { from: '2026-01-01', answer: 'Merge, has left', state: 'left' },
])('an entry that begins a role on $from is merged into one that left as $state', async (said) => {
  const { kept, ids } = await openPeople({
    people: {
      'Ada Lind': { leftOn: '2026-05-31', holds: [{ role: 'head' }, { role: 'seller' }] },
      'Ada Quist': { email: 'ada@acme.example', holds: [{ role: 'member', from: said.from }] },
    },
    place: (known) => ({ id: known.get('Ada Lind')! }),
  })
  await screen.findByRole('dialog', { name: 'Ada Lind' })
  await choose('Merge with another entry…')
  await userEvent.click(await screen.findByRole('option', { name: /Ada Quist/ }))
  const dialog = within(await screen.findByRole('dialog', { name: 'Which entry stays?' }))
  dialog.getByText('The address ada@acme.example is not kept.')
  await userEvent.click(dialog.getByRole('button', { name: said.answer }))
  await waitFor(async () =>
    expect(await kept()).toEqual(
      expect.arrayContaining([
        expect.objectContaining({ id: ids.get('Ada Lind'), state: said.state }),
        expect.objectContaining({ id: ids.get('Ada Quist'), mergedInto: ids.get('Ada Lind') }),
      ]),
    ),
  )
})
