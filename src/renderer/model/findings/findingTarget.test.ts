import { expect, test } from 'vitest'

import type { StoredModel } from '../kinds/workingModel.ts'
import { unitLanding } from './findingTarget.ts'

const unit = { id: 'ops', kind: 'actor', name: 'Operations', unitTypeId: 'team' }
const chart = { id: 'c', kind: 'chart', members: [] }
const page = { page: 'element', id: 'ops' }

test.each([
  {
    what: 'defined here',
    elements: [unit],
    diagrams: [chart],
    lands: { page: 'chart', id: 'c', select: 'ops' },
  },
  { what: 'of another scope', elements: [{ ...unit, ref: 'it' }], diagrams: [chart], lands: page },
  { what: 'without a chart', elements: [unit], diagrams: [], lands: page },
])('a unit $what is shown on $lands.page', ({ elements, diagrams, lands }) => {
  expect(unitLanding({ elements, diagrams } as unknown as StoredModel, page)).toEqual(lands)
})
