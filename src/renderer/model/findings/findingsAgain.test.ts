import { expect, test } from 'vitest'

import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'

import { holds } from '../../../../test/drivers/organisationOf.ts'
import { element, line, unit } from '../../../../test/drivers/smallRecords.ts'
import { grouped } from '../lists/grouped.ts'
import type { ModelAt } from '../repositories/readScopes.ts'
import { indexScopes } from '../treeIndex/treeIndex.ts'
import { treeInstances } from './checkInstances.ts'
import { checkMarkFor, splitMarked } from './checkMarks.ts'
import { identityFindings } from './identityFindings.ts'
import { organisationFindings } from './organisationFindings.ts'

const scope = (path: string, lists: object) =>
  ({ path, model: { elements: [], relations: [], ...lists } }) as unknown as ModelAt

function foundAt(home: string, models: readonly ModelAt[], today: string) {
  const index = indexScopes(models)
  const found = [...identityFindings(index), ...organisationFindings(index, today)]
  const instances = treeInstances({
    home,
    index,
    models,
    treeFindings: grouped(found, ({ scope: path }) => [path]),
    today,
    t: DEFAULT_TRANSLATE,
    language: 'en',
    nameOfScope: (path) => path,
  })
  return splitMarked(instances, index.checkMarks(), (each) => each)
}

const slots = [{ role: 'lead', min: 1 }]
const organisation = {
  unitTypes: [{ id: 'team', name: 'Team', top: true, within: ['team'], slots, limit: 1 }],
  roles: [{ id: 'lead', name: 'Lead' }],
}
const units = [unit('ops'), unit('net'), unit('desk')]
const assignments = [
  holds('ada', 'lead', 'ops'),
  holds('bob', 'lead', 'net', { until: '2031-01-01' }),
  holds('cor', 'lead', 'desk'),
]
const shops = [element('shop', { partyId: 'desk' }), element('till', { partyId: 'desk' })]
const sells = line('flow', 'shop', 'erp')
const runs = line('hostedOn', 'shop', 'cloud')
const cloud = element('cloud', { kind: 'platform' })
const copy = { ...cloud, ref: 'it' }
const unowned = { kind: 'unowned', applicationId: 'crm' } as const

test('after any edit the findings are those of an organisation that is read for the first time', () => {
  const edits: readonly (ModelAt | { readonly gone: string } | { readonly day: string })[] = [
    scope('it', { elements: [element('erp', { partyId: 'ops' }), element('crm'), cloud] }),
    scope('sales', { elements: [...shops, copy], relations: [runs] }),
    // An interface to another scope, and two units that say that they work together.
    scope('sales', { elements: [...shops, copy], relations: [runs, sells] }),
    scope('spare', { relations: [line('interacts', 'net', 'ops')] }),
    // A unit moves under the one that has said so, and somebody leaves a role.
    scope('people', { elements: [unit('ops'), unit('net'), unit('desk', { parentId: 'net' })], assignments }),
    scope('people', { elements: units, assignments: assignments.slice(1) }),
    // An owner, a name and a day that other scopes read.
    scope('it', { elements: [element('erp', { name: 'ERP', partyId: 'net' }), element('crm'), cloud] }),
    scope('it', {
      elements: [element('crm'), { ...cloud, lifecycleDates: { retired: '2031-01-01' } }],
      checkMarks: [checkMarkFor(unowned, { on: '2030-06-01' })],
    }),
    { day: '2031-06-01' },
    { gone: 'people' },
  ]
  let today = '2030-06-01'
  let models: readonly ModelAt[] = [
    scope('', organisation),
    scope('people', { elements: units, assignments }),
  ]
  const readings = edits.map((edit) => {
    if ('day' in edit) today = edit.day
    else {
      const path = 'gone' in edit ? edit.gone : edit.path
      models = [...models.filter((each) => each.path !== path), ...('gone' in edit ? [] : [edit])]
    }
    return { models, today }
  })

  const told = (all: typeof readings) =>
    all.map((each) => [foundAt('', each.models, each.today), foundAt('sales', each.models, each.today)])
  const inTurn = told(readings)
  expect(inTurn).toEqual(told(readings.map((each) => structuredClone(each))))
  // An edit that changes no finding would prove nothing.
  expect(new Set(inTurn.map((found) => JSON.stringify(found))).size).toBe(edits.length)
})
