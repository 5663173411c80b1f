import { screen, waitFor, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { ShellError } from '#shared/words/shellError.ts'
import { choose, listedPeople, openPeople, press } from '#test/drivers/openPeople.tsx'
import { element } from '#test/drivers/smallRecords.ts'

const reader = async (name: string) => within(await screen.findByRole('dialog', { name }))

test('somebody is found by name or role, and whoever is not there is added with the typed name', async () => {
  const { kept } = await openPeople({
    people: { 'Ada Lind': { holds: [{ role: 'seller' }] }, 'Bo Bell': { kind: 'external' } },
  })
  const find = await screen.findByRole('searchbox')
  await waitFor(() => expect(document.activeElement).toBe(find))
  await userEvent.keyboard('seller')
  expect(await listedPeople()).toEqual(['Ada Lind'])

  await userEvent.clear(find)
  await userEvent.keyboard('Bo Belk')
  await screen.findByRole('button', { name: 'Bo Bell' })
  screen.getByRole('tab', { name: /Everybody/ }).focus()
  await userEvent.keyboard('/')
  await userEvent.clear(find)
  await userEvent.keyboard('Cy Young')
  await press('Add “Cy Young”')
  await userEvent.keyboard('{Enter}')
  await reader('Cy Young')
  expect((await kept()).map(({ name }) => name)).toContain('Cy Young')
})

test('the search takes the focus as the page opens, and from no tab that was gone back to', async () => {
  await openPeople({ people: { 'Ada Lind': {} } })
  await waitFor(() => expect(document.activeElement).toBe(screen.getByRole('searchbox')))
  await userEvent.click(screen.getByRole('tab', { name: 'Privacy' }))
  await userEvent.click(screen.getByRole('tab', { name: /Everybody/ }))
  expect(document.activeElement).not.toBe(await screen.findByRole('searchbox'))
})

test('whoever has yet to leave is not found among those who left', async () => {
  await openPeople({
    people: { 'Ada Lind': { leftOn: '2026-10-31' }, 'Bo Bell': { leftOn: '2026-05-31' }, 'Cy Young': {} },
  })
  await userEvent.type(await screen.findByRole('searchbox'), 'left')
  expect(await listedPeople()).toEqual([expect.stringContaining('Bo Bell')])
})

test('a person is read with their roles and the records that name them, which lead there', async () => {
  const { heard } = await openPeople({
    people: {
      'Ada Lind': {
        holds: [
          { role: 'seller', share: 0.5 },
          { role: 'head', from: '2027-01-01' },
        ],
      },
    },
    work: (ids) => [
      {
        type: 'element.create',
        element: element('crm', { owner: { person: ids.get('Ada Lind')! } }) as never,
      },
    ],
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
  })
  const ada = await reader('Ada Lind')
  ada.getByText(/50%/)
  ada.getByRole('button', { name: '0 before, 1 later' })
  await userEvent.click(await ada.findByRole('button', { name: 'Owner of crm' }))
  await userEvent.click(ada.getByRole('button', { name: 'seller in desk' }))
  expect(heard.places).toEqual([
    { scope: 'sales', page: 'element', id: 'crm' },
    { scope: 'sales', page: 'chart', select: 'desk' },
  ])
})

test('an address that names nobody opens the list, and says so', async () => {
  await openPeople({ people: { 'Ada Lind': {} }, place: () => ({ id: 'gone', tab: 'review' }) })
  await screen.findByText('This person is not in the register.')
  expect(await listedPeople()).toEqual(['Ada Lind'])
})

test('a correction is kept only when the register takes it', async () => {
  const { kept } = await openPeople({
    people: { 'Ada Lind': { email: 'ada@acme.example' } },
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
  })
  await press('Edit')
  const email = screen.getByLabelText('E-mail')
  await userEvent.clear(email)
  await userEvent.type(email, 'at home{Enter}')
  await screen.findByRole('alert')
  expect(screen.getByLabelText<HTMLInputElement>('E-mail').value).toBe('at home')
  await userEvent.clear(email)
  await userEvent.type(screen.getByLabelText('Name'), 'qvist{Enter}')
  await reader('Ada Lindqvist')
  expect(await kept()).toMatchObject([{ name: 'Ada Lindqvist' }])
  expect((await kept())[0]).not.toHaveProperty('email')
})

test('a correction is neither lost to another try of an earlier one nor undone by it', async () => {
  const { kept, refused, repositories } = await openPeople({
    people: { 'Ada Lind': {} },
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
  })
  vi.spyOn(repositories.people, 'change').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  await press('Edit')
  const name = screen.getByLabelText('Name')
  await userEvent.type(name, 'qwist{Enter}')
  await screen.findByRole('alert')
  await userEvent.type(name, '{Backspace>4/}vist')
  await refused.retry()
  await userEvent.type(name, '{Enter}')
  await reader('Ada Lindqvist')
  await refused.retry()
  expect(await kept()).toMatchObject([{ name: 'Ada Lindqvist' }])
})

test('somebody who could not be added comes by no name that was corrected since', async () => {
  const { kept, refused, repositories } = await openPeople({ people: {} })
  vi.spyOn(repositories.people, 'add').mockRejectedValueOnce(new ShellError('shell.folderUnavailable'))
  await press('Add a person')
  const name = screen.getByLabelText('Name')
  await userEvent.type(name, 'Ada Lindqwist{Enter}')
  await screen.findByRole('alert')
  await userEvent.type(name, '{Backspace>4/}vist')
  await refused.retry()
  await userEvent.type(name, '{Enter}')
  await reader('Ada Lindqvist')
  expect(await kept()).toMatchObject([{ name: 'Ada Lindqvist' }])
})

test('where nothing may be changed, nothing offers it', async () => {
  await openPeople({
    people: { 'Ada Lind': {}, 'Ada Lindt': {} },
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
    register: { readOnly: true },
  })
  await reader('Ada Lind')
  await press('More')
  const items = await screen.findAllByRole('menuitem')
  expect(items.map(({ textContent }) => textContent)).toEqual([
    'Copy link',
    'What is held about this person…',
  ])
  expect(screen.queryByRole('button', { name: 'Edit' })).toBeNull()
  expect(screen.queryByRole('tab', { name: /Listed twice/, hidden: true })).toBeNull()
})

test('somebody leaves, and is here again with the roles that had ended', async () => {
  const { kept, repositories } = await openPeople({
    people: { 'Ada Lind': { holds: [{ role: 'seller' }] } },
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
  })
  const { root } = await repositories.scopes.tree()
  const until = async () =>
    (await repositories.scopes.state(root.children[0]!.id))?.model.assignments?.map((held) => held.until)
  await reader('Ada Lind')
  await choose('Leaves…')
  const leaving = await reader('Ada Lind leaves')
  leaving.getByText(/1 role ends: seller in desk\. desk is then without seller/)
  await userEvent.clear(leaving.getByLabelText('Last day'))
  await userEvent.type(leaving.getByLabelText('Last day'), '31/10/2026')
  await userEvent.click(leaving.getByRole('button', { name: 'Mark as left' }))
  await waitFor(async () => expect(await kept()).toMatchObject([{ state: 'left', leftOn: '2026-10-31' }]))
  expect(await until()).toEqual(['2026-10-31'])
  await screen.findByText('Leaves on 31 Oct 2026')

  await press('Has not left…')
  await press('Still here')
  await waitFor(async () => expect(await kept()).toMatchObject([{ state: 'active' }]))
  expect(await until()).toEqual([undefined])
})

test('where the scopes would not read, nobody hears that nothing is held about a person', async () => {
  const { repositories } = await openPeople({ people: { 'Ada Lind': {} } })
  vi.spyOn(repositories.scopes, 'tree').mockRejectedValue(new Error('away'))
  await userEvent.click(await screen.findByRole('gridcell', { name: /Ada Lind/ }))
  await (await reader('Ada Lind')).findByText(/could not be read/)
  await choose('What is held about this person…')
  const dialog = within(await screen.findByRole('dialog', { name: /^What .*Ada Lind/ }))
  await dialog.findByRole('alert')
  expect(dialog.queryByText('Nothing')).toBeNull()
  expect(dialog.getByRole('button', { name: 'Copy as text' }).getAttribute('aria-disabled')).toBe('true')
})

test('before a name is forgotten all that holds it is listed; the forgotten entry can be removed', async () => {
  const { kept } = await openPeople({
    people: { 'Ada Lind': {} },
    work: (ids) => [
      { type: 'element.create', element: element('crm', { name: 'List of Ada Lind' }) as never },
      {
        type: 'decision.add',
        decision: {
          id: 'd',
          number: 1,
          title: 'One CRM',
          status: 'accepted',
          date: '2026-01-01',
          body: '',
          proposedBy: { person: ids.get('Ada Lind')! },
          proposedAs: 'Ada Lind',
          signers: [
            {
              name: { person: ids.get('Ada Lind')! },
              signedAs: 'Ada Lind',
              verdict: 'approved',
              signedAt: '2026-01-01',
            },
          ],
        },
      },
    ],
    place: (ids) => ({ id: ids.get('Ada Lind')! }),
  })
  const named = await reader('Ada Lind')
  await named.findByRole('button', { name: /^Signed .*One CRM/ })
  named.getByRole('button', { name: /^Proposed .*One CRM/ })
  await choose('Forget the name…')
  for (const button of await screen.findAllByRole('button', { name: 'Show where' })) {
    await userEvent.click(button)
  }
  screen.getByText('List of Ada Lind · Sales')
  screen.getByText('One CRM · Sales')
  await press('Forget Ada Lind')
  const [entry] = await waitFor(async () => {
    const people = await kept()
    expect(people).toMatchObject([{ state: 'forgotten' }])
    return people
  })
  expect(entry).not.toHaveProperty('name')

  await (await reader(`Former colleague ${entry!.pseudonym}`)).findByText(/^Left on/)
  await choose('Remove the entry…')
  await press('Remove')
  await screen.findByText('The entry was removed.')
  expect(await kept()).toEqual([])
  expect(screen.queryByText('This person is not in the register.')).toBeNull()
})

test('who corrects an address leaves alone the name that a colleague corrects meanwhile', async () => {
  const { ids, kept, repositories } = await openPeople({ people: { 'Zoe Bergman': {} } })
  await userEvent.click(await screen.findByRole('row', { name: /Zoe Bergman/ }))
  await press('Edit')
  await userEvent.type(screen.getByRole('textbox', { name: 'E-mail' }), 'zoe@acme.example')
  await repositories.people.change(ids.get('Zoe Bergman')!, { name: 'Zoe Lind' })
  await press('Save')
  await expect.poll(kept).toMatchObject([{ email: 'zoe@acme.example' }])
  expect(await kept()).toMatchObject([{ name: 'Zoe Lind' }])
})
