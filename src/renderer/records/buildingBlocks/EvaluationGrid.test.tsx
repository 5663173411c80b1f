import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test, vi } from 'vitest'

import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'
import { InApp } from '#test/drivers/frameDriver.tsx'

import { EvaluationGrid, type EvaluationGridProps } from './EvaluationGrid.tsx'
import type { EvaluationChange } from './evaluationWrites.ts'

const block = {
  capabilities: [{ id: 'order', text: 'Order' }],
  contexts: [{ id: 'till', name: 'Till', needs: { order: 4 } as const }],
  sbbs: (['log', 'files'] as const).map((id) => ({
    id,
    name: id,
    sort: 'product' as const,
    status: 'candidate' as const,
  })),
}

const STARTED: Evaluation = {
  ...startedEvaluation({ scope: '', id: 'block' }, ['till']),
  options: ['log', 'files'],
}

test('presses on one place rate one option, also once it is the best; then the best stands first', async () => {
  const shown: { evaluation?: Evaluation } = {}
  function Page() {
    const [evaluation, write] = useState(STARTED)
    shown.evaluation = evaluation
    return (
      <EvaluationGrid
        block={block}
        evaluation={evaluation}
        onChange={(change) => {
          write(change)
          return Promise.resolve(true)
        }}
      />
    )
  }
  render(<Page />)
  const second = () => screen.getAllByRole('gridcell', { name: /^Order, / })[1]!
  for (let press = 0; press < 4; press += 1) await userEvent.click(second())
  expect(shown.evaluation?.coverage).toEqual({ files: { order: { level: 3 } } })
  await userEvent.click(document.body)
  expect(second().getAttribute('aria-label')).toContain('log')
})

test('a note that somebody else wrote meanwhile is replaced only when the person saves again', async () => {
  const onChange = vi.fn<(change: EvaluationChange) => Promise<boolean>>(() => Promise.resolve(true))
  const grid = (how?: string) => {
    const coverage = how === undefined ? {} : { log: { order: { level: 1, how } as const } }
    return <EvaluationGrid block={block} evaluation={{ ...STARTED, coverage }} onChange={onChange} />
  }
  const { rerender } = render(grid(), { wrapper: InApp })
  fireEvent.contextMenu(screen.getByRole('gridcell', { name: /^Order, log/ }))
  await userEvent.click(await screen.findByRole('menuitem', { name: /ote/ }))
  await userEvent.type(await screen.findByRole('textbox'), 'Mine')
  rerender(grid('Theirs'))
  const save = () => userEvent.click(screen.getByRole('button', { name: 'Save' }))
  await save()
  expect(screen.getByRole('alert').textContent).toContain('Someone else')
  expect(onChange).not.toHaveBeenCalled()
  await save()
  expect(onChange.mock.calls[0]?.[0](STARTED).coverage).toMatchObject({ log: { order: { how: 'Mine' } } })
})

test('what the person said before, and could not be written then, is nobody else’s', async () => {
  const onChange = vi.fn<NonNullable<EvaluationGridProps['onChange']>>(() => Promise.resolve(false))
  render(<EvaluationGrid block={block} evaluation={STARTED} onChange={onChange} />)
  await userEvent.click(screen.getByRole('gridcell', { name: /^Order, log/ }))
  await userEvent.keyboard('12')
  const meanwhile = onChange.mock.calls[1]?.[1]
  const holding = (level: 1 | 3) => ({ ...STARTED, coverage: { log: { order: { level } } } })
  expect(meanwhile?.(holding(1))).toBeUndefined()
  expect(meanwhile?.(holding(3))).toContain('Someone else')
})
