import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { changeScope, ensureScope } from '#renderer/model/repositories/changeScopes.ts'
import { moveScope } from '#renderer/model/repositories/moveScope.ts'
import { readScope, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { HomeStep } from '#renderer/shell/parts/shellParts.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { repositoriesOver } from '#renderer/storage/kept/keptRepositories.ts'
import { Source } from '#renderer/storage/kept/source.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'
import { element } from '#test/drivers/openBoard.ts'

import { HistoryPage } from './HistoryPage.tsx'

/** A scope with two snapshots, the first of which holds a unit and the second none; what the unit serves has moved. */
async function openHistory({ readOnly = false } = {}) {
  const repositories = memoryRepositories()
  const { scopes, index, history } = repositories
  await ensureScope(scopes, 'sales', { name: 'Sales' })
  await ensureScope(scopes, 'shop', { name: 'Shop' })
  const unit = element('seller', 'actor', { scopes: ['shop'] })
  await changeScope(scopes, 'sales', () => [{ type: 'element.create', element: unit }])
  await history.record({ subject: 'With a seller\n\nAsked for by Ada.' })
  await changeScope(scopes, 'sales', () => [{ type: 'element.delete', id: 'seller' }])
  await history.record({ subject: 'Without' })
  await moveScope(scopes, index, 'shop', 'stores/shop')
  const tree = summaryOf(await scopes.tree())
  const keepStep = vi.fn<(step: HomeStep) => void>()
  render(
    <AppAround
      options={{
        scopes: tree.children,
        readOnly,
        organisation: { keepStep },
        props: { repositories },
        frame: { place: { scope: 'sales', page: 'history' } },
      }}
    >
      <HistoryPage />
    </AppAround>,
  )
  return {
    stored: async () => (await readScope(scopes, 'sales'))?.model.elements,
    takeBack: () => changeScope(scopes, 'sales', keepStep.mock.lastCall![0].back),
  }
}

const open = async (name: string) => userEvent.click(await screen.findByText(name))
const press = async (name: string) => userEvent.click(await screen.findByRole('button', { name }))

test('an earlier state says what has changed since, and comes back whole until that is taken back', async () => {
  const { stored, takeBack } = await openHistory()
  await open('With a seller')
  const preview = within(screen.getByRole('dialog', { name: 'With a seller' }))
  expect(await preview.findByText('Since then: 1 removed')).toBeTruthy()
  expect(preview.getByText('Asked for by Ada.')).toBeTruthy()

  await press('More')
  await userEvent.click(screen.getByRole('menuitem', { name: 'Restore the whole scope…' }))
  await press('Restore')
  expect(await screen.findByText(/^The scope is as it was on/)).toBeTruthy()
  expect(await stored()).toMatchObject([{ id: 'seller', scopes: ['stores/shop'] }])
  await takeBack()
  expect(await stored()).toEqual([])
})

test.each([
  { entry: 'Without', why: 'Nothing has changed since then.' },
  { entry: 'With a seller', why: 'Since then: 1 removed', readOnly: true },
])('nothing is restored: $why, read only: $readOnly', async ({ entry, why, readOnly }) => {
  await openHistory({ readOnly })
  await open(entry)
  expect(await screen.findByText(why)).toBeTruthy()
  await press('More')
  const restore = screen.getByRole('menuitem', { name: /^Restore the whole scope/ })
  expect(restore.getAttribute('aria-disabled')).toBe('true')
})

test('a name that another snapshot has is refused where it was typed', async () => {
  await openHistory()
  const name = async (typed: string) => {
    await press('Name it…')
    await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), `${typed}{Enter}`)
  }
  await open('With a seller')
  await name('First')
  expect(await screen.findAllByText('First')).toHaveLength(2)
  await press('Previous')
  await name('first')
  expect(await screen.findByText(/has that name/)).toBeTruthy()
})

test('an earlier state is put back over a scope that did not read, also from its home', async () => {
  const source = new Source(new MemoryStore(), { id: 'memory', by: 'me' })
  const repositories = repositoriesOver(source)
  const { scopes, history } = repositories
  const id = await ensureScope(scopes, 'sales', { name: 'Sales' })
  await changeScope(scopes, 'sales', () => [
    { type: 'element.create', element: element('crm', 'application') },
  ])
  await history.record({ subject: 'All well' })
  await source.write(async (tx) => tx.put('contents', id, { format: 4, model: 'torn' }))
  render(
    <AppAround
      options={{
        scopes: summaryOf(await scopes.tree()).children,
        props: { repositories },
        frame: { place: { scope: 'sales', page: 'history' } },
      }}
    >
      <HistoryPage />
    </AppAround>,
  )

  await userEvent.click(await screen.findByText('All well'))
  await userEvent.click(await screen.findByRole('button', { name: 'Put back this state…' }))
  await userEvent.click(await screen.findByRole('button', { name: 'Put back' }))
  await expect
    .poll(async () => (await readScope(scopes, 'sales'))?.model.elements)
    .toMatchObject([{ id: 'crm' }])
})
