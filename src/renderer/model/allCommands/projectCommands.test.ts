import { expect, test } from 'vitest'

import { landsAndReturns } from '../../../../test/drivers/landsAndReturns.ts'
import { fromArrays, toArrays } from '../kinds/workingModel.ts'
import { apply } from './applyCommand.ts'

const model = fromArrays({ name: 'Sales', description: 'x', elements: [], relations: [], diagrams: [] })
const settings = (patch: object) => ({ type: 'project.settings', patch })
const scale = (key: string, max = 5) => ({ key, label: key, min: 1, max })

test('a model changes what it says of itself, and a cleared field stays away', () => {
  const changed = landsAndReturns(model, settings({ description: undefined, aspectScales: [scale('cost')] }))
  expect(toArrays(changed)).toStrictEqual({
    name: 'Sales',
    aspectScales: [scale('cost')],
    elements: [],
    relations: [],
    diagrams: [],
  })
})

test.each([
  {
    what: 'two scales with one key',
    patch: { aspectScales: [scale('a'), scale('a')] },
    reason: 'command.badScale',
  },
  {
    what: 'a scale with too many steps',
    patch: { aspectScales: [scale('a', 102)] },
    reason: 'command.badScale',
  },
  { what: 'scales that are no list', patch: { aspectScales: 'a' }, reason: 'command.badScale' },
  { what: 'a list of records', patch: { elements: [] }, reason: 'command.notAField' },
  { what: 'no name', patch: { name: undefined }, reason: 'command.unreadable' },
])('$what cannot be set', ({ patch, reason }) => {
  expect(apply(model, settings(patch))).toEqual({ ok: false, reason })
})
