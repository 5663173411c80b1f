import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { registerRows } from '#renderer/model/registers/registerRows.ts'
import { technologyRows } from '#renderer/model/registers/technologyRows.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { ShellParts } from '#renderer/shell/parts/shellParts.ts'
import type { Place } from '#shared/places/place.ts'
import { AppAround, type Heard, scopeNamed } from '#test/drivers/frameDriver.tsx'
import { element, unit } from '#test/drivers/smallRecords.ts'

import { RegisterPage } from './RegisterPage.tsx'

/** Twelve applications and one service. Nobody owns the last application, and only a copy is left of the first. */
function openRegister(place: Partial<Place> = {}): Heard {
  const heard: Heard = { places: [], commands: [] }
  const owned = Array.from({ length: 10 }, (_, at) => element(`app ${at}`, { partyId: 'ops' }))
  const elements = [
    element('archive', { ref: 'lost' }),
    ...owned,
    element('billing'),
    element('dns', { kind: 'platformService' }),
    element('hall', { kind: 'platform' }),
    unit('ops'),
  ]
  const models = [{ path: 'it', model: { elements: elements as never, relations: [] } }]
  const index = indexScopes(models)
  const parts = {
    findings: {
      treeFindings: () => new Map(),
      register: () => registerRows(index, [], '2026-01-01'),
      technology: () => technologyRows(index, [], '2026-01-01'),
    },
    tree: { index, models, answered: 1, refresh() {} },
  } as unknown as Partial<ShellParts>
  const scopes = [scopeNamed('', 'Acme'), scopeNamed('it', 'IT')]
  const frame = { place: { scope: '', page: 'register', ...place } }
  render(
    <AppAround options={{ scopes, parts, frame }} heard={heard}>
      <RegisterPage />
    </AppAround>,
  )
  return heard
}
const rows = async () => {
  const [, ...found] = await screen.findAllByRole('row')
  return found.map(({ textContent }) => textContent)
}
const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))

test('the list is found in, sorted and filtered, and a mistyped word leads to the right one', async () => {
  openRegister({ list: 'f.findings=yes' })
  expect(await rows()).toEqual([expect.stringMatching(/^billing/)])
  await press('Clear')
  await press('Application ↑')
  expect((await rows())[0]).toMatch(/^billing/)

  await userEvent.type(screen.getByRole('searchbox'), 'biling')
  await press('Did you mean “billing”?')
  expect(await rows()).toHaveLength(1)

  await userEvent.click(screen.getByRole('tab', { name: /Services/ }))
  expect(await rows()).toEqual([expect.stringMatching(/^dns/)])
})

test('a row is read with what is found about it, and leads to the checks and to where it is kept', async () => {
  const { places } = openRegister({ id: 'billing' })
  const preview = within(await screen.findByRole('dialog'))
  preview.getByText('12 of 12 applications')
  await userEvent.click(preview.getByRole('button', { name: 'See it among the checks' }))
  await userEvent.click(preview.getByRole('button', { name: 'Show it where it is drawn' }))
  expect(places).toEqual([
    expect.objectContaining({ scope: '', page: 'checks', id: 'check.applicationUnowned' }),
    { scope: 'it', page: 'element', id: 'billing' },
  ])
})

test('what no scope keeps leads nowhere', async () => {
  openRegister({ id: 'archive' })
  const preview = within(await screen.findByRole('dialog'))
  expect(preview.queryByRole('button', { name: 'Show it where it is drawn' })).toBeNull()
})

test('platforms are grouped by their kind first, then by where they are kept', async () => {
  openRegister({ tab: 'platforms', list: 'group=archetype' })
  await press(/^Group/)
  const offered = within(screen.getByRole('dialog')).getAllByRole('radio')
  expect(offered.map((each) => (each as HTMLInputElement).labels?.[0]?.textContent)).toEqual([
    'None',
    'Kind',
    'Scope',
    'Part of',
    'Findings',
  ])
})
