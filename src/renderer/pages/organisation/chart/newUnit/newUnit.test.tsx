import { screen, waitFor } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { orgChart } from '#renderer/model/organisation/chartReading.ts'
import { useUnitViews } from '#renderer/session/useUnitViews.ts'

import { openWorkspace, type WorkspaceOptions } from '../../../../../../test/drivers/openWorkspace.tsx'
import { organisationOf } from '../../../../../../test/drivers/organisationOf.ts'
import { filedInChoice, filedInDefault, typesThatMaySit } from './newUnitOffer.ts'
import { useNewUnit } from './useNewUnit.tsx'

const DAY = '2030-01-01'
const { units, unitTypes } = organisationOf({
  unitTypes: {
    squad: { within: ['team'], order: 3 },
    team: { within: ['division'], order: 2 },
    division: { top: true, order: 1 },
    old: { top: true, until: '2029-12-31' },
  },
  units: { north: { unitTypeId: 'division' }, crew: { unitTypeId: 'squad', parentId: 'north' } },
})

async function openChart(parentId?: string, options: Partial<WorkspaceOptions> = {}) {
  const goTo = vi.fn<(unitId: string) => void>()
  function Chart() {
    const here = useUnitViews()
    const chart = orgChart(here.at.organisation, DAY)
    const adding = useNewUnit({ here, chart, day: DAY, readOnly: false, goTo })
    return (
      <>
        <button onClick={() => adding?.open(parentId)}>Add</button>
        <p data-testid="may-hold">{['north', 'crew'].filter((id) => adding?.mayHold(id))}</p>
        {adding?.dialog}
      </>
    )
  }
  const model: Partial<StoredModel> = { elements: units }
  const others = { '': { unitTypes }, 'sales/shop': {} }
  const opened = await openWorkspace(model, { others, children: <Chart />, ...options })
  await userEvent.click(screen.getByRole('button', { name: 'Add' }))
  return { ...opened, goTo }
}

test('a unit is made inside another one, in the scope that keeps it, and the chart goes there', async () => {
  const { model, goTo } = await openChart('north')
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), ' Desk {Enter}')
  await waitFor(() => expect(goTo).toHaveBeenCalledWith('desk'))
  expect(model().elements.at(-1)).toMatchObject({
    id: 'desk',
    kind: 'actor',
    name: 'Desk',
    unitTypeId: 'team',
    parentId: 'north',
  })
  expect(screen.queryByRole('dialog')).toBeNull()
})

test('the open scope takes the type of a new unit that serves it, and the unit can still be undone', async () => {
  const { model, stored, command } = await openChart()
  await userEvent.click(screen.getByRole('button', { name: 'Add a scope' }))
  await userEvent.keyboard('sales{Enter}')
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), 'Desk{Enter}')
  await waitFor(async () => expect(await stored('sales')).toMatchObject({ unitTypeId: 'division' }))
  command('undo')
  expect(model().elements).toEqual(units)
})

test('a unit serves a scope that may only be read, and the person hears that its type did not follow', async () => {
  const { model, toasts } = await openChart(undefined, { closed: ['sales/shop'] })
  await userEvent.click(screen.getByRole('button', { name: 'Add a scope' }))
  await userEvent.keyboard('shop{Enter}')
  await userEvent.type(screen.getByRole('textbox', { name: 'Name' }), 'Desk{Enter}')
  await waitFor(() => expect(toasts.at(-1)?.words).toContain('sales/shop did not get the type division'))
  expect(model().elements.at(-1)).toMatchObject({ name: 'Desk', scopes: ['sales/shop'] })
})

test.each([
  { by: 'its form', made: 'Desks' },
  { by: 'another try of the refused write', made: 'Desk' },
])('a unit that another scope did not take at first is made once, by $by', async ({ made }) => {
  const { act, failNext, refused, stored } = await openChart()
  await userEvent.click(screen.getByRole('combobox', { name: /Filed in/ }))
  await userEvent.click(screen.getByRole('option', { name: /shop/ }))
  failNext()
  const name = screen.getByRole('textbox', { name: 'Name' })
  await userEvent.type(name, 'Desk{Enter}')
  await screen.findByRole('alert')
  if (made === 'Desks') await userEvent.type(name, 's{Enter}')
  else await act(() => refused.retry())
  await waitFor(() => expect(screen.queryByRole('dialog')).toBeNull())
  await refused.retry()
  expect((await stored('sales/shop'))?.model.elements.map((unit) => unit.name)).toEqual([made])
})

test('where no unit may sit the person hears why', async () => {
  await openChart('crew')
  expect(screen.getByRole('dialog').textContent).toContain('in a unit of the type squad')
  expect(screen.getByTestId('may-hold').textContent).toBe('north')
})

test('only the types of the day that may sit there are offered, the highest first', () => {
  const offered = (parentType?: string) => typesThatMaySit(unitTypes, parentType, DAY).map(({ id }) => id)
  expect([offered(), offered('division'), offered('squad')]).toEqual([['division'], ['team'], []])
})

test.each([
  { what: 'with its parent', filing: { isInside: true, parentScope: 'it' }, filedIn: 'it' },
  { what: 'in the one scope that it serves', filing: { serves: ['shop'] }, filedIn: 'shop' },
  { what: 'with the chart when it serves several', filing: { serves: ['a', 'b'], spans: true }, filedIn: '' },
])('a new unit is filed $what', ({ filing, filedIn }) => {
  const given = { isInside: false, serves: [], spans: false, chartScope: '', ...filing }
  expect(filedInDefault(given)).toBe(filedIn)
})

test('a scope that may not be changed gives way to the nearest that may', () => {
  expect(filedInChoice('shop', 'sales', ['it', 'sales'])).toBe('sales')
  expect(filedInChoice('shop', 'sales', ['it'])).toBe('it')
  expect(filedInChoice('shop', 'sales', [])).toBeUndefined()
})
