import { render, screen } from '@testing-library/react'
import userEvent from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import type { AspectColumn } from '#renderer/model/kinds/diagram.ts'
import { ASPECT_SUPERSET } from '#renderer/model/technology/aspectColumns.ts'
import { settledAspectKeys } from '#renderer/model/technology/settledAspectKeys.ts'

import { AspectColumnsEditor } from './AspectColumnsEditor.tsx'

function open(start: readonly AspectColumn[]) {
  const now = { columns: start, fresh: new Set<string>() as ReadonlySet<string> }
  function Edited() {
    const [{ columns, fresh }, set] = useState(now)
    Object.assign(now, { columns, fresh })
    return (
      <AspectColumnsEditor
        columns={columns}
        fresh={fresh}
        onChange={(next, added) => set({ columns: next, fresh: added })}
      />
    )
  }
  render(<Edited />)
  return {
    press: (name: string) => userEvent.click(screen.getByRole('button', { name })),
    choose: (name: string) => userEvent.click(screen.getByRole('menuitem', { name })),
    settled: () => settledAspectKeys(now.columns, now.fresh).map(({ key }) => key),
  }
}

test('columns that a person adds are kept under the labels that they end with', async () => {
  const { press, settled } = open([{ key: 'cost', label: 'Cost' }])
  await press('Add a column of your own')
  await press('Add a column of your own')
  for (const field of screen.getAllByRole('textbox', { name: 'Aspect' }).slice(1)) {
    await userEvent.clear(field)
    await userEvent.type(field, 'Coût')
  }
  expect(settled()).toEqual(['cost', 'custom-cout', 'custom-cout-2'])
  await press('Remove Cost')
  await userEvent.click(screen.getAllByRole('button', { name: 'More' })[0]!)
  await userEvent.click(screen.getByRole('menuitem', { name: /down$/ }))
  expect(settled()).toEqual(['custom-cout', 'custom-cout-2'])
  await press('Back to the standard columns')
  expect(settled()).toHaveLength(5)
})

test('a standard column is offered once', async () => {
  const { press, choose, settled } = open(ASPECT_SUPERSET.slice(1))
  await press('Add a standard column')
  await choose('Platform')
  expect(settled().at(-1)).toBe('platform')
  await press('Add a standard column')
  expect(screen.getAllByRole('menuitem')).toHaveLength(1)
})
