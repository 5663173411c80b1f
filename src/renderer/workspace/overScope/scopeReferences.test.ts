import type { ComponentProps, ReactElement } from 'react'
import { expect, test, vi } from 'vitest'

import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import { fromArrays, type StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { indexedModel } from '#renderer/model/repositories/indexedModel.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import type { EvaluationRef } from '#renderer/records/references/EvaluationRef.tsx'
import type { PrincipleQuote } from '#renderer/records/references/PrincipleQuote.tsx'
import type { RecordLine } from '#renderer/records/references/RecordLine.tsx'
import { element } from '#test/drivers/smallRecords.ts'

import { pictureUsers } from '../files/pictureUsers.ts'
import { scopeReferences } from './scopeReferences.ts'

const principle = (id: string, title: string): Principle => ({
  id,
  number: 1,
  title,
  statement: '',
  aspects: [],
  lastAspect: 0,
  groups: [],
  regime: 'fixed',
  status: 'accepted',
})
const block = (name: string) => element('log', { kind: 'buildingBlock', name })
const modelOf = (more: object): StoredModel =>
  ({ name: '', elements: [], relations: [], diagrams: [], ...more }) as StoredModel
const at = (path: string, more: object) => ({ path, model: indexedModel(modelOf(more)) })

const go = vi.fn()
const kept: Readonly<Record<string, readonly Principle[]>> = {
  sales: [principle('own', 'Own now')],
  '': [principle('shared', 'Shared')],
  it: [principle('apart', 'Of another branch')],
}
const foundIn = (scope: string) => (kept[scope] ?? []).map((each) => ({ scope, principle: each, groups: [] }))
const references = scopeReferences({
  scope: 'sales',
  model: fromArrays(
    modelOf({
      elements: [block('Log as it is now')],
      evaluations: [startedEvaluation({ scope: 'sales', id: 'log' }, [])],
    }),
  ),
  decisionsAbove: [newAdr({ id: 'above', number: 4, title: 'Made above', date: '2026-01-01', t: String })],
  index: indexScopes([
    at('sales', { elements: [block('Log as stored')] }),
    ...Object.entries(kept).map(([path, principles]) => at(path, { principles })),
  ]),
  principles: {
    find: ({ scope, id }) => foundIn(scope).find((each) => each.principle.id === id),
    inForce: () => ['sales', ''].flatMap(foundIn),
  },
  nameOfScope: (path) => path,
  go,
  t: (key) => key,
})

test('a text can refer to what holds in its scope, as it stands there now', () => {
  const labels = references
    .referables()
    .filter(({ kind }) => kind !== 'element')
    .map(({ label }) => label)
  expect(labels).toEqual(['PR-0001 Own now', 'PR-0001 Shared', 'Log as it is now', 'refs.evaluationIn'])
  expect(references.referables()).toBe(references.referables())
})

test('a principle is found where its scope has moved to', () => {
  const drawn = references.draw(new Map([['principle', 'old/place#apart']])) as ReactElement<
    ComponentProps<typeof PrincipleQuote>
  >
  expect(drawn.props.principle.title).toBe('Of another branch')
  drawn.props.onOpen()
  expect(go.mock.lastCall?.[0]).toEqual({ scope: 'it', page: 'principles', id: 'apart' })
})

test('the evaluation that a text names is found where its scope has moved to, with that text', () => {
  const draw = (scope: string) =>
    references.draw(
      new Map([
        ['evaluation', 'log'],
        ['scope', scope],
      ]),
    ) as ReactElement<ComponentProps<typeof EvaluationRef>> | undefined
  expect(draw('old/sales')?.props.scope).toBe('sales')
  expect(draw('it')).toBeUndefined()
})

test('a decision of a scope above is found from here, and one that is gone is not', () => {
  const draw = (id: string) => references.draw(new Map([['decision', id]]))
  const drawn = draw('above') as ReactElement<ComponentProps<typeof RecordLine>>
  expect(drawn.props.title).toBe('Made above')
  expect(draw('gone')).toBeUndefined()
})

test('a picture is kept for every text that shows it', () => {
  const shows = '![Plan](image:plan.png)'
  const model = modelOf({
    elements: [element('shop', { description: shows }), element('bare')],
    decisions: [{ id: 'd', number: 2, title: 'Log', body: shows }],
    observations: [{ id: 'o', number: 3, title: 'Late', body: shows }],
  })
  expect(pictureUsers('plan.png', fromArrays(model))).toEqual(['shop', 'ADR-0002 Log', 'OB-0003 Late'])
})
