import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test } from 'vitest'

import { DraftQuestion } from '#renderer/kit/dialogs/DraftQuestion.tsx'
import { FilterPop } from '#renderer/kit/list/FilterPop.tsx'
import { PartsContext } from '#renderer/shell/parts/useParts.ts'
import { partsAround } from '#test/drivers/partsAround.ts'

import { NO_FILTERS } from './applyFilters.ts'
import { SavedFiltersPopover } from './SavedFiltersPopover.tsx'

test('a name that was begun is not lost unasked with the panel of the filters', async () => {
  const parts = { ...partsAround(), savedFilters: { list: [], onChange() {} } }
  render(
    <PartsContext value={parts}>
      <FilterPop name="Filter" face="Filter">
        <SavedFiltersPopover filters={NO_FILTERS} canSave scopes={['sales']} onRecall={() => {}} />
      </FilterPop>
      <DraftQuestion />
    </PartsContext>,
  )
  await userEvent.click(screen.getByRole('button', { name: 'Filter' }))
  await userEvent.click(screen.getByRole('button', { name: 'Saved' }))
  await userEvent.type(screen.getByRole('textbox'), 'Half a{Escape}{Escape}')
  await userEvent.click(screen.getByText('Keep writing'))
  await userEvent.click(screen.getByRole('button', { name: 'Saved' }))
  expect(screen.getByDisplayValue('Half a')).toBeTruthy()
})
