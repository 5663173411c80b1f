import { render, screen, within } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import type { Principle } from '#renderer/model/kinds/principle.ts'
import { scopeTree } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'

import { partsAround } from '../../../../test/drivers/partsAround.ts'
import { openScope } from '../../../../test/drivers/scopeDriver.tsx'
import { ScopePrinciples } from '../principles/ScopePrinciples.tsx'
import { CitationsSection, type CitationsSectionProps } from './CitationsSection.tsx'

const principle = (id: string, number: number, more: Partial<Principle> = {}): Principle => ({
  id,
  number,
  title: `Keep ${id}`,
  statement: id,
  aspects: [{ id: 'a', number: 2, text: 'Customers own their invoices', nature: 'design' }],
  lastAspect: 2,
  groups: [],
  regime: 'flexible',
  status: 'accepted',
  ...more,
})
const listing = scopeTree([{ path: '', name: 'Vennmark', diagrams: 0, children: [] }])
const index = indexScopes([
  { path: '', model: { elements: [], relations: [], principles: [principle('open', 4)] } },
])
const cited = (id: string) =>
  ({
    id: `c-${id}`,
    about: { kind: 'observation', id: 'late' },
    principle: { scope: 'sales', id },
    stance: 'holds',
    on: '2026-01-01',
  }) as const

async function openSection(props: Partial<CitationsSectionProps> = {}) {
  const scope = await openScope({
    model: {
      elements: [{ id: 'crm', kind: 'application', name: 'CRM', lifecycle: 'live' }],
      decisions: [{ id: 'buy', number: 1, title: 'Buy', status: 'proposed', body: '' }] as never,
      observations: [
        { id: 'late', number: 1, title: 'Late', body: '', on: '2026-01-01', state: 'noted' },
      ] as never,
      principles: [
        principle('safe', 1, { regime: 'fixed', sharpened: [{ on: '2026-02-01', note: 'Clearer' }] }),
      ],
      citations: [cited('safe'), cited('gone')],
    },
    children: (
      <PartsContext value={partsAround({ index, listing })}>
        <ScopePrinciples scope="sales">
          <CitationsSection about={{ kind: 'element', id: 'crm' }} subject="" {...props} />
        </ScopePrinciples>
      </PartsContext>
    ),
  })
  return { citations: () => scope.session.current().citations ?? [] }
}
const press = (name: RegExp | string) => userEvent.click(screen.getByRole('button', { name }))
const lines = () => screen.getAllByRole('listitem').map(({ textContent }) => textContent)

test('a principle that shares words with the record is cited with one press', async () => {
  const { citations } = await openSection({ subject: 'Invoices of customers' })
  expect(lines()).toEqual(['PR-0001.2Keep safeSupportsMore…', 'PR-0004.2Keep openSupportsMore…'])
  await userEvent.click(screen.getAllByRole('button', { name: 'Supports' })[1]!)
  expect(citations().at(-1)).toMatchObject({
    principle: { scope: '', id: 'open' },
    aspect: 2,
    stance: 'supports',
  })
  expect(lines()).toEqual(['PR-0004.2Keep openfrom VennmarkSupports', 'PR-0001.2Keep safeSupportsMore…'])
})

test('an element deviates by a decision, from what is not fixed and for a reason', async () => {
  const { citations } = await openSection()
  const choose = (name: RegExp) => userEvent.click(screen.getByRole('option', { name }))
  const submit = () => screen.getByRole('button', { name: /^Write the decision/ })
  await press('Deviate from a principle')
  await choose(/PR-0001/)
  expect(screen.getByText('PR-0001 is fixed: nothing may deviate from it.')).toBeTruthy()
  expect(screen.queryByRole('textbox')).toBeNull()

  await press('Choose another')
  await choose(/PR-0004/)
  expect(submit().getAttribute('aria-disabled')).toBe('true')
  const lacksReason = () => screen.queryByText('Say why this deviates from PR-0004.')
  expect(lacksReason()).toBeTruthy()
  await userEvent.type(screen.getByRole('textbox'), 'Too dear')
  expect(lacksReason()).toBeNull()
  await userEvent.click(submit())
  expect(citations().at(-1)).toMatchObject({
    about: { kind: 'decision' },
    stance: 'deviates',
    reason: 'Too dear',
  })
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('an observation says what it makes of a principle, also of one that is gone', async () => {
  const { citations } = await openSection({ about: { kind: 'observation', id: 'late' } })
  expect(lines()).toEqual([
    'PR-0001Keep safeWritten before the principle was sharpenedHolds',
    '—This principle is goneHolds',
  ])
  await userEvent.click(screen.getAllByRole('button', { name: 'Take the citation back' })[1]!)
  await press('Cite a principle')
  // The second press leaves alone what the first has chosen.
  await userEvent.keyboard('PR-0004{Enter}{Enter}')
  const dialog = within(screen.getByRole('dialog'))
  await userEvent.click(dialog.getByRole('radio', { name: /^Chafes/ }))
  await userEvent.click(dialog.getByRole('button', { name: 'Cite' }))
  expect(citations().map(({ stance }) => stance)).toEqual(['holds', 'chafes'])
})

test('a reason that was typed for deviating is not kept with support', async () => {
  const { citations } = await openSection({ about: { kind: 'decision', id: 'buy' } })
  await press('Cite a principle')
  await userEvent.click(screen.getByRole('option', { name: /PR-0004/ }))
  const dialog = within(screen.getByRole('dialog'))
  await userEvent.click(dialog.getByRole('radio', { name: /^Deviates/ }))
  await userEvent.type(dialog.getByRole('textbox'), 'Too dear')
  await userEvent.click(dialog.getByRole('radio', { name: /^Supports/ }))
  await userEvent.click(dialog.getByRole('button', { name: 'Cite' }))
  expect(citations().at(-1)).toMatchObject({ stance: 'supports' })
  expect(citations().at(-1)).not.toHaveProperty('reason')
})

test('where nothing may be changed, citations are only read', async () => {
  await openSection({
    about: { kind: 'observation', id: 'late' },
    subject: 'Invoices of customers',
    readOnly: true,
  })
  expect(screen.getAllByRole('button').map(({ textContent }) => textContent)).toEqual(['Keep safe'])
  const outside = <CitationsSection about={{ kind: 'element', id: 'crm' }} subject="" />
  expect(render(outside).container.textContent).toBe('')
})
