import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { useState } from 'react'
import { expect, test } from 'vitest'

import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Evaluation } from '#renderer/model/kinds/evaluation.ts'

import { EvaluationGrid } from './EvaluationGrid.tsx'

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

test('presses on one place rate one option, also once it is the best; then the best stands first', async () => {
  const shown: { evaluation?: Evaluation } = {}
  function Page() {
    const [evaluation, write] = useState<Evaluation>({
      ...startedEvaluation({ scope: '', id: 'block' }, ['till']),
      options: ['log', 'files'],
    })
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
