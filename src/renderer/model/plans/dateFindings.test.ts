import { expect, test } from 'vitest'

import type { Element } from '../kinds/element.ts'
import type { Relation } from '../kinds/relation.ts'
import type { Transition } from '../kinds/transition.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { findings } from './dateFindings.ts'

const GOES = '2025-06-01'
const element = (id: string, more: Partial<Element> = {}): Element => ({
  id,
  kind: 'application',
  name: id,
  lifecycle: 'live',
  ...more,
})
const line = (
  id: string,
  type: Relation['type'],
  sourceId: string,
  targetId: string,
  more = {},
): Relation => ({
  id,
  type,
  sourceId,
  targetId,
  ...more,
})
const plan = (more: Partial<Transition>): Transition => ({
  id: 'plan',
  number: 1,
  title: 'Move on',
  status: 'running',
  elements: [],
  decisions: [],
  milestones: [],
  body: '',
  ...more,
})
const retiring = element('old', { lifecycleDates: { retired: GOES }, successorId: 'new' })

const found = (model: Partial<StoredModel>, today = '2025-01-01') =>
  findings({ model: { name: '', elements: [], relations: [], diagrams: [], ...model }, today }).map(
    ({ kind, id, name, detail, count = '' }) => [kind, id, name, detail, count].join(' | '),
  )

test('whoever leans on what retires is counted once, unless they are gone that day', () => {
  const elements = [
    retiring,
    element('part', { kind: 'component', parentId: 'old' }),
    element('new'),
    element('shop'),
    element('gone too', { lifecycleDates: { retired: GOES }, successorId: 'new' }),
  ]
  const relations = [
    line('interface', 'flow', 'old', 'shop'),
    line('landing', 'flow', 'part', 'shop', { refines: 'interface' }),
    line('with it', 'flow', 'gone too', 'old'),
    line('over', 'flow', 'new', 'old', { validUntil: '2025-05-31' }),
    line('inside', 'flow', 'part', 'old'),
  ]
  expect(found({ elements, relations })).toEqual([`retiresWithDependants | old | old | ${GOES} | 1`])
})

test.each<{
  what: string
  successor?: Partial<Element>
  plans?: readonly Transition[]
  says: readonly string[]
}>([
  { what: 'none', says: [`successorMissing | old | old | ${GOES} | `] },
  { what: 'one that is there', successor: {}, says: [] },
  {
    what: 'one that comes later',
    successor: { lifecycle: 'planned', lifecycleDates: { live: '2025-07-01' } },
    says: ['successorTooLate | old | old | new | '],
  },
  {
    what: 'one by a plan',
    plans: [
      plan({
        elements: [
          { elementId: 'old', role: 'retires' },
          { elementId: 'new', role: 'introduces' },
        ],
      }),
    ],
    says: [],
  },
])('what retires has a successor: $what', ({ successor, plans = [], says }) => {
  const { successorId: _successor, ...alone } = retiring
  const elements = [successor ? retiring : alone, element('new', successor)]
  expect(found({ elements, transitions: plans })).toEqual(says)
})

test('lines, platforms, implied interfaces and plans that their days leave open are told in that order', () => {
  const model = {
    elements: [
      element('new'),
      element('shop'),
      element('till', { kind: 'component', parentId: 'shop' }),
      element('desk', { kind: 'component', parentId: 'new' }),
      element('site', { kind: 'platform', lifecycleDates: { retired: GOES }, successorId: 'new' }),
      element('rack', { kind: 'platform', parentId: 'site' }),
    ],
    relations: [
      line('late', 'hostedOn', 'till', 'rack', { validUntil: '2025-12-31' }),
      line('longer', 'uses', 'new', 'site', { validUntil: '2025-12-31' }),
      line('shown', 'flow', 'till', 'desk'),
    ],
    transitions: [
      plan({ to: '2024-12-31' }),
      plan({ id: 'done', to: '2024-12-31', status: 'done' }),
      plan({ id: 'now', to: '2025-01-01' }),
    ],
  }
  expect(found(model)).toEqual([
    `retiresWithDependants | site | site | ${GOES} | 1`,
    'lineOutlivesEnd | longer | new → site | site | ',
    'platformRetiresFirst | new | new | site | ',
    'platformRetiresFirst | shop | shop | site · till | ',
    'impliedInterface | shown | shop | new | 1',
    'planOverdue | plan | Move on | 2024-12-31 | ',
  ])
})
