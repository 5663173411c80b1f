import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { scopeNamed } from '#test/drivers/frameDriver.tsx'
import { partsAround } from '#test/drivers/partsAround.ts'

import { ScopeField } from './ScopeField.tsx'

test('a scope is offered no place in which the person may only read', async () => {
  const tree = scopeNamed('', 'All', { children: [scopeNamed('sales', 'Sales'), scopeNamed('hr', 'HR')] })
  const parts = { ...partsAround({ listing: tree }), writable: (path: string) => path === 'sales' }
  render(
    <PartsContext value={parts}>
      <ScopeField tree={tree} value="sales" label="Under" onChange={() => {}} />
    </PartsContext>,
  )
  await userEvent.click(screen.getByRole('combobox', { name: 'Under' }))
  expect(screen.getAllByRole('option').map(({ textContent }) => textContent.trim())).toEqual(['Sales'])
})
