import { screen } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { element, landscape } from '../../../../test/drivers/openBoard.ts'
import { openWorkspace } from '../../../../test/drivers/openWorkspace.tsx'

vi.mock('#renderer/lazyParts.ts', async (original) => {
  const broken = () => {
    throw new TypeError('no such row')
  }
  return { ...(await original<object>()), DecisionsPage: broken, MapPage: broken }
})

test('a page that breaks costs itself alone, be it a view or a page over the views', async () => {
  // React says each failure on the console too.
  vi.spyOn(console, 'error').mockImplementation(() => {})
  const diagrams = [landscape('now', { members: [{ id: 'shop' }] }), landscape('covered', { kind: 'map' })]
  const { act, frame, views } = await openWorkspace({ elements: [element('shop', 'application')], diagrams })
  const broken = () => screen.queryAllByTestId('crash-fallback').length
  const press = (name: string) => act(() => views.getByRole('tab', { name }).click())

  await act(() => frame.set({ place: { scope: 'sales', page: 'decisions' } }))
  expect([broken(), screen.queryByRole('button', { name: 'Add' }) !== null]).toEqual([1, true])
  await press('covered')
  expect(broken()).toBe(1)
  await press('now')
  expect([broken(), screen.queryByRole('button', { name: 'Add' }) !== null]).toEqual([0, true])
})
