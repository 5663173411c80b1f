import { expect, test } from 'vitest'

import { changeScope } from '#renderer/model/repositories/changeScopes.ts'
import type { CarriedScope } from '#renderer/model/repositories/interchange.ts'
import { readScope } from '#renderer/model/repositories/readScopes.ts'
import type { Repositories } from '#renderer/model/repositories/repositories.ts'
import type { ExampleOffer } from '#renderer/shell/parts/appProps.ts'
import { memoryRepositories } from '#renderer/storage/browser/memoryRepositories.ts'
import { stableJson } from '#shared/files/stableJson.ts'

import { EXAMPLE_SOURCE } from './exampleProvider.ts'
import { exampleScopes } from './exampleScopes.ts'
import { keepVisit } from './keepVisit.ts'

const chart = { id: 'who', name: 'Who', kind: 'chart', members: [] }
const board = { id: 'today', name: 'Today', kind: 'layer7', members: [] }
const team = { id: 'vw-team', name: 'Team', kind: 'actor', lifecycle: 'live', unitTypeId: 'ut-1' }
const serve = { id: 'vw-serve', name: 'Serve', kind: 'function', lifecycle: 'live' }
const slot = { id: 'as-1', unitId: 'vw-team', roleId: 'r-1', person: { person: 'p-1' } }

const folder = {
  'scope.json': stableJson({ name: 'Acme', kind: 'organisation', activeDiagramId: 'who', diagrams: ['who'] }),
  'model.json': stableJson({ elements: [team, serve], relations: [] }),
  'diagrams/who.json': stableJson(chart),
  'diagrams/today.json': stableJson(board),
  'operating_model/roles.json': stableJson([{ id: 'r-1', name: 'Lead' }]),
  'role_assignments/assignments.json': stableJson([slot]),
  'sales/scope.json': stableJson({ name: 'Sales' }),
  'sales/model.json': stableJson({
    elements: [
      { ...serve, ref: '' },
      { ...serve, id: 'vw-greet', name: 'Greet', parentId: 'vw-serve' },
    ],
    relations: [],
  }),
  'broken/scope.json': '{ half a write',
}
const offer: ExampleOffer = {
  key: 'acme',
  path: 'acme',
  label: 'Acme',
  descriptionKey: '',
  load: async () => ({
    scopes: exampleScopes(folder, 'acme'),
    people: [{ id: 'p-1', pseudonym: 'KX42', name: 'Ann', kind: 'internal', state: 'active' }],
  }),
}

async function visited(): Promise<Repositories> {
  const { repositories } = await EXAMPLE_SOURCE.open({ offer }, {} as never)
  return repositories
}
const because = 'It came with the example. '

test('each visit is a copy of its own, without the folders that do not read', async () => {
  const [one, other] = [await visited(), await visited()]
  const { root } = await one.scopes.tree()
  expect([root.name, root.children.map(({ address }) => address)]).toEqual(['Acme', ['sales']])
  await one.scopes.remove(root.children[0]!.id)
  expect((await other.scopes.tree()).root.children).toHaveLength(1)
})

test('in an empty organisation the example becomes the organisation, with all that only one has', async () => {
  const own = memoryRepositories()
  expect(await keepVisit(await visited(), own, offer, because)).toEqual({})

  const kept = await readScope(own.scopes, '')
  expect(kept).toMatchObject({ kind: 'organisation', activeDiagramId: 'who', model: { assignments: [slot] } })
  expect((await readScope(own.scopes, 'sales'))?.model.checkMarks).toBeUndefined()
  expect((await own.people.read('p-1'))?.name).toBe('Ann')
})

test('beside other work it is filed where nothing is said of another scope, and a second copy meets no id of the first', async () => {
  const own = memoryRepositories()
  await own.scopes.create('acme', { name: 'Another Acme' })
  const left = { id: 'desk', name: 'Desk', kind: 'application', lifecycle: 'live', ref: 'acme-2' } as const
  await changeScope(own.scopes, 'acme', () => [{ type: 'element.create', element: left }])
  expect(await keepVisit(await visited(), own, offer, because)).toEqual({ under: 'acme-3' })

  const top = await readScope(own.scopes, 'acme-3')
  const { model } = top!
  expect(top).toMatchObject({ kind: 'domain', activeDiagramId: 'today' })
  expect([model.roles, model.assignments, model.diagrams.map(({ id }) => id)]).toEqual([
    undefined,
    undefined,
    ['today'],
  ])
  expect(model.elements.find(({ id }) => id === 'vw-team')).not.toHaveProperty('unitTypeId')

  const sales = await readScope(own.scopes, 'acme-3/sales')
  expect(sales?.model.elements[0]?.ref).toBe('acme-3')
  expect(sales?.model.checkMarks).toMatchObject([
    { check: 'check.proposal', key: 'vw-greet', reason: because.trim() },
  ])

  expect(await keepVisit(await visited(), own, offer, because)).toEqual({ under: 'acme-4' })
  const ids = ({ model: { elements } }: Pick<CarriedScope, 'model'>) => elements.map(({ id }) => id)
  expect(ids((await readScope(own.scopes, 'acme-4/sales'))!)).toEqual(['vw-2-serve', 'vw-2-greet'])
})
