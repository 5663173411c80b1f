import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'

import type { Cause } from '../kinds/cause.ts'
import { decisionBody } from './decisionBody.ts'
import { newExperiment } from './experiments.ts'
import { newObservation } from './observations.ts'
import { newSolution } from './solutions.ts'

const t = translator('en')
const date = '2025-03-01'
const addresses = [
  { id: 'haste', strength: 'strong' },
  { id: 'gone', strength: 'weak' },
] as const
const teach = newSolution({ id: 'teach', number: 4, title: 'Teach', date, t })

test('a decision is drafted from all that the analysis says of a solution', () => {
  const haste: Cause = {
    id: 'haste',
    number: 2,
    title: 'Haste',
    state: 'assumed',
    root: true,
    body: '',
    explains: ['late', 'slow'].map((id) => ({ id, strength: 'normal' })),
  }
  const experiment = (number: number) => ({
    ...newExperiment({ id: `e${number}`, number, title: 'Pilot', tests: ['teach'], hypothesis: 'x', t }),
    outcome: 'confirmed' as const,
    result: ` Result ${number} `,
  })
  const rest = newSolution({ id: 'rest', number: 1, title: 'Rest', date, addresses, t })
  const solution = { ...teach, addresses, benefit: 'large', cost: 'small' } as const
  const context = {
    causes: [haste],
    solutions: [solution, { ...rest, state: 'dropped', dropNote: 'Too slow' } as const],
    experiments: [experiment(9), experiment(3)],
    observations: [
      newObservation({ id: 'slow', number: 12, title: 'Slow', date, t }),
      newObservation({ id: 'late', number: 3, title: 'Late', date, t }),
      newObservation({ id: 'other', number: 1, title: 'Other', date, t }),
    ],
  }
  expect(decisionBody(solution, context, t)).toBe(`## Context and problem statement

SO-0004 Teach

It addresses these causes:

* RC-0002 Haste

## Decision drivers

* RC-0002 Haste
* Size of the benefit: large
* Size of the cost: small

## Considered options

* SO-0004 Teach
* SO-0001 Rest (dropped: Too slow)

## Decision outcome

Chosen option: “SO-0004 Teach”, because EX-0009 Pilot confirmed it: Result 9

### Consequences

* Good, because the expected benefit is large
* Bad, because the expected cost is small

### Confirmation

The measure is how often these observations are made from now on: OB-0003, OB-0012

## More information

Drafted from solution SO-0004.
`)
})

test('what nobody has said yet is left open', () => {
  const bare = decisionBody(teach, { causes: [], solutions: [teach], experiments: [] }, t)
  for (const line of [
    'causes:\n\n* …\n',
    '* A concern, a requirement, …\n',
    '* SO-0004 Teach\n* Leave things as they are\n',
    'because …\n',
    '* Good, because …\n* Bad, because …\n',
    'the observations behind it',
  ]) {
    expect(bare).toContain(line)
  }
  const waived = decisionBody(
    { ...teach, waived: ' Law ' },
    { causes: [], solutions: [], experiments: [] },
    t,
  )
  expect(waived).toContain('because no experiment was needed: Law\n')
})
