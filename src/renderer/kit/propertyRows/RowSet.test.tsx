/*
 * Checks which rows a RowSet shows, which it holds back for its add menu, and how that menu is
 * named. It also covers focusFieldWhenDrawn, which needs no React here: the test appends inputs to
 * the body by hand and sees which one gets the focus.
 */
import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { focusFieldWhenDrawn } from './focusFieldWhenDrawn.ts'
import { addLabel, always, whenFilled } from './inspectorRow.ts'
import { PropertyRow } from './PropertyRow.tsx'
import { RowSet } from './RowSet.tsx'

/**
 * Two steps: the label gives the node function that an InspectorRow needs, and RowSet later calls
 * it with whether the row was just added.
 */
const row = (label: string) => (opening: boolean) => (
  <PropertyRow label={label} edit="text" startOpen={opening} />
)
const OWNER = whenFilled('owner', 'Owner', false, row('Owner'))
const VENDOR = whenFilled('vendor', 'Vendor', false, row('Vendor'))

test('a row without a value waits in the menu, and opens once it is chosen there', async () => {
  render(<RowSet surface="panel" rows={[always('name', 'Name', row('Name')), OWNER, VENDOR]} />)
  expect(screen.getAllByRole('term').map((label) => label.textContent)).toEqual(['Name'])
  // Later labels are put as within a sentence, hence the small v, while the menu entry keeps
  // 'Vendor'.
  await userEvent.click(screen.getByRole('button', { name: '+ Owner, vendor' }))
  await userEvent.click(screen.getByRole('menuitem', { name: 'Vendor' }))
  expect(screen.getAllByRole('term').map((label) => label.textContent)).toEqual(['Name', 'Vendor'])
  expect(document.activeElement).toBe(screen.getByRole('textbox', { name: 'Vendor' }))
})

test.each([
  { surface: 'panel', readOnly: true, shown: 0 },
  { surface: 'record', readOnly: true, shown: 1 },
] as const)('on a $surface that is only read, $shown empty rows stand', ({ surface, readOnly, shown }) => {
  render(<RowSet title="Record" surface={surface} readOnly={readOnly} rows={[OWNER]} />)
  expect(screen.queryAllByRole('term')).toHaveLength(shown)
  // The panel has neither rows nor anything to offer, so even its title is gone.
  expect(screen.queryAllByRole('heading')).toHaveLength(shown)
})

// 'Owner, vendor, API' stops at three names with a fourth left, hence the dots. The 35 letters of
// 'Everything that anybody ever wanted' exceed the limit of 28, but the first label is taken
// whatever its length.
test.each([
  { held: ['Certainty'], reads: 'Certainty' },
  { held: ['Owner', 'Vendor', 'API', 'Outside'], reads: 'Owner, vendor, API…' },
  { held: ['Everything that anybody ever wanted', 'Owner'], reads: 'Everything that anybody ever wanted…' },
])('$held.length rows held back read “$reads”', ({ held, reads }) => {
  expect(
    addLabel(
      held.map((label) => ({ label })),
      'en',
    ),
  ).toBe(reads)
})

test('whoever asks for another field before the first is drawn is not taken back to that one', async () => {
  const draw = async (name: string) => {
    const field = document.createElement('input')
    field.dataset['field'] = name
    document.body.append(field)
    // What waits for a field hears of it in a turn of its own.
    await Promise.resolve()
    return field
  }
  focusFieldWhenDrawn('owner')
  // Ends the wait for 'owner', so drawing that field later moves nothing.
  focusFieldWhenDrawn('successor')
  const successor = await draw('successor')
  await draw('owner')
  expect(document.activeElement).toBe(successor)
})
