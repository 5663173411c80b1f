import { screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { BrowserDocumentGateway } from '#renderer/host/documentGateway.ts'
import { duplicatePairs } from '#renderer/model/people/duplicatePairs.ts'
import { openPeople, press } from '#test/drivers/openPeople.tsx'

const LIST =
  'Naam;E-mail\r\nJörg Müller;joerg@acme.example\r\nBo Bell;at home\r\nCy Young;\r\nAda Lind;\r\nCy Young;'

/** As an older spreadsheet writes it. */
const file = new File([Uint8Array.from(LIST, (letter) => letter.charCodeAt(0))], 'people.csv')

const resultOf = (line: string) =>
  within(screen.getByRole('row', { name: new RegExp(`^${line} `) })).getAllByRole('cell')[2]?.textContent

test('a list is brought in; a bad line says what is wrong, stays, and harms no other', async () => {
  const { kept } = await openPeople({
    people: { 'Ada Lind': {} },
    register: { readText: (chosen) => new BrowserDocumentGateway().readText(chosen) },
  })
  await press('Add from a list')
  await userEvent.upload(screen.getByTestId('people-csv'), file, { applyAccept: false })
  await screen.findByRole('table')
  expect(['2', '3', '4', '5', '6'].map(resultOf)).toEqual([
    'Is added',
    expect.stringContaining('e-mail'),
    'Is added',
    'There already: Ada Lind',
    expect.stringContaining('May be Cy Young'),
  ])
  await userEvent.click(screen.getByRole('checkbox', { name: /Cy Young/ }))
  await press('Add 3 people')

  expect((await screen.findByRole('alert')).textContent).toContain('3 people were added')
  const names = (await kept()).map(({ name }) => name)
  expect(names).toHaveLength(4)
  expect(names).toEqual(expect.arrayContaining(['Ada Lind', 'Cy Young', 'Jörg Müller']))
  const field = screen.getByLabelText<HTMLTextAreaElement>('List of people')
  expect(field.value).toBe('Naam;E-mail\nBo Bell;at home\nAda Lind;')

  await userEvent.clear(field)
  await userEvent.type(field, 'Dee Fox')
  await press('Add 1 person')
  await screen.findByText('1 person was added.')
  expect(screen.queryByRole('table')).toBeNull()
})

test('rows that wait for a decision stay, and whoever is added all the same is not asked about again', async () => {
  const { kept, repositories } = await openPeople({ people: { 'Mia Weiß': {} } })
  await press('Add from a list')
  const field = screen.getByLabelText<HTMLTextAreaElement>('List of people')
  await userEvent.type(field, 'Eva Weiß\nIsa Weiß\nKarl Vogt\nKarl Vogt')
  await press('Add 1 person')
  await screen.findByText(/1 person was added.* 2 /)
  expect(field.value).toBe('Eva Weiß\nIsa Weiß\nKarl Vogt')

  await userEvent.click(await screen.findByRole('checkbox', { name: /Eva/ }))
  await userEvent.click(screen.getByRole('checkbox', { name: /Isa/ }))
  await press('Add 2 people')
  await screen.findByText('2 people were added.')
  expect(await kept()).toHaveLength(4)
  expect(field.isConnected).toBe(false)
  const { people, distinct } = await repositories.people.list()
  expect(duplicatePairs(people).length).toBeGreaterThan(0)
  expect(duplicatePairs(people, distinct)).toEqual([])
})

test('a file that cannot be read leaves the list as it was typed', async () => {
  await openPeople({ register: { readText: () => Promise.reject(new Error('torn')) } })
  await press('Add from a list')
  await userEvent.type(screen.getByLabelText('List of people'), 'Dee Fox')
  await userEvent.upload(screen.getByTestId('people-csv'), file, { applyAccept: false })
  expect((await screen.findByRole('alert')).textContent).toContain('torn')
  expect(screen.getByLabelText<HTMLTextAreaElement>('List of people').value).toBe('Dee Fox')
})

test('a file that is no list is refused, and the next one is read', async () => {
  await openPeople({ register: { readText: (chosen) => new BrowserDocumentGateway().readText(chosen) } })
  await press('Add from a list')
  const choose = (chosen: File) =>
    userEvent.upload(screen.getByTestId('people-csv'), chosen, { applyAccept: false })
  const field = screen.getByLabelText<HTMLTextAreaElement>('List of people')
  await choose(new File(['PK\x03\x04\x14\0\nxl/workbook.xml'], 'people.xlsx'))
  expect((await screen.findByRole('alert')).textContent).toContain('Choose a CSV file')
  expect(field.value).toBe('')
  await choose(file)
  await screen.findByRole('table')
  expect(screen.queryByText(/Choose a CSV file/)).toBeNull()
})
