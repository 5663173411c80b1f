/*
 * Takes one set of assignments through leaving and returning, applying each step to a model so
 * that the second works on what the first left behind.
 */
import { expect, test } from 'vitest'

import { holds } from '../../../../test/drivers/organisationOf.ts'
import { apply } from '../allCommands/applyCommand.ts'
import type { Command } from '../commands/command.ts'
import { assignmentList, fromArrays } from '../kinds/workingModel.ts'
import { leavingStep, returningStep } from './rolesEnded.ts'

const DAY = '2025-06-30'

test('whoever leaves loses their roles after the last day, and has them back when they return', () => {
  // One for each case: no end, an end after the last day, an end on it, a start after it, and
  // somebody else.
  const held = [
    holds('ada', 'lead', 'open'),
    holds('ada', 'lead', 'longer', { until: '2025-12-31' }),
    holds('ada', 'lead', 'over', { until: DAY }),
    holds('ada', 'lead', 'ahead', { from: '2025-07-01' }),
    holds('bob', 'lead', 'open'),
  ]
  const model = fromArrays({ name: '', elements: [], relations: [], diagrams: [], assignments: held })
  const after = (before: typeof model, command?: Command) => {
    const answer = apply(before, command!)
    return answer.ok ? answer.model : before
  }
  const ada = new Set(['ada'])
  const leaving = leavingStep(held, ada, DAY, { coalesce: 'leave' })
  const left = after(model, leaving?.command)
  // Two roles are cut short and the one ahead is removed, which makes three; the one ending on DAY
  // needs no command.
  expect(leaving).toMatchObject({ ended: 3, command: { type: 'transaction', coalesce: 'leave' } })
  expect(assignmentList(left)).toEqual([
    { ...held[0], until: DAY, endedByLeaving: {} },
    { ...held[1], until: DAY, endedByLeaving: { until: '2025-12-31' } },
    held[2],
    held[4],
  ])

  const returning = returningStep(assignmentList(left), ada, DAY)
  expect(returning?.restored).toBe(2)
  expect(assignmentList(after(left, returning?.command))).toEqual([held[0], held[1], held[2], held[4]])
  // Only roles whose until equals the given day are restored, so another day finds none and gives
  // no step.
  expect(returningStep(assignmentList(left), ada, '2025-07-31')).toBeUndefined()
})
