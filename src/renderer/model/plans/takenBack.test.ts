import { expect, test } from 'vitest'

import { element, unit } from '../../../../test/drivers/smallRecords.ts'
import type { PlannedElement, Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { takenBack } from './takenBack.ts'

const plan = (id: string, ...elements: readonly PlannedElement[]): Transition => {
  return { id, number: 1, title: id, status: 'draft', elements, decisions: [], milestones: [], body: '' }
}

const shadow = (sourceId: string, targetId: string) => ({
  id: `${sourceId} ${targetId}`,
  type: 'flow',
  sourceId,
  targetId,
  lineStyle: 'dashed',
  validFrom: '2030-03-01',
  validUntil: '2030-05-31',
})

test('the days still to come of an abandoned plan go, but for those that hold a unit back or that another plan says', () => {
  const abandoned = plan(
    'abandoned',
    { elementId: 'new', role: 'introduces' },
    { elementId: 'new team', role: 'introduces' },
    { elementId: 'old', role: 'retires' },
    { elementId: 'old team', role: 'retires' },
    { elementId: 'shared', role: 'retires' },
    { elementId: 'next', role: 'introduces' },
  )
  const begins = { lifecycleDates: { live: '2030-03-01' } }
  const ends = { lifecycleDates: { live: '2020-01-01', retiring: '2029-12-01', retired: '2030-06-01' } }
  const model = {
    elements: [
      element('new', begins),
      unit('new team', begins),
      element('old', ends),
      unit('old team', ends),
      element('shared', ends),
      element('next', begins),
    ],
    relations: [shadow('old', 'new'), shadow('shared', 'next')],
    transitions: [
      abandoned,
      plan('other', { elementId: 'shared', role: 'retires' }, { elementId: 'next', role: 'introduces' }),
    ],
  } as Partial<StoredModel> as StoredModel
  const kept = { live: '2020-01-01', retiring: '2029-12-01' }
  expect(takenBack(model, abandoned, '2030-01-01')).toEqual([
    { type: 'element.update', id: 'new', patch: { lifecycle: 'planned', lifecycleDates: undefined } },
    { type: 'element.update', id: 'old', patch: { lifecycle: 'retiring', lifecycleDates: kept } },
    { type: 'element.update', id: 'old team', patch: { lifecycle: 'retiring', lifecycleDates: kept } },
    { type: 'relation.delete', id: 'old new' },
  ])
})
