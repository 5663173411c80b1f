import { expect, test } from 'vitest'

import { translator } from '#shared/words/translate.ts'
import { organisationOf } from '#test/drivers/organisationOf.ts'

import { raciParts } from '../matrix/matrixRows.ts'
import { partNodes } from './partNodes.ts'

test('the groups in which a unit has no part tell together how many of their rows need one A', () => {
  const { roles } = organisationOf({ roles: { lead: { duties: [{ responsibility: 'swap', raci: 'A' }] } } })
  const responsibilities = ['swap', 'pay', 'read'].map((id) => ({ id, name: id, group: id }))
  const model = { roles, responsibilities }
  const unit = { id: 'crew', name: 'Crew', scope: '', typeId: 'team', roles: ['lead'] }
  const nodes = partNodes({ parts: raciParts(model, unit.roles), unit }, model, '', translator('en'))
  expect(nodes.map(({ id, note }) => [id, note])).toEqual([
    ['all', undefined],
    ['part:swap', ''],
    ['others', '2 need one A'],
  ])
})
