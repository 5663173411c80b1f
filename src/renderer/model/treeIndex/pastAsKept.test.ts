import { expect, test } from 'vitest'

import { element } from '#test/drivers/smallRecords.ts'

import { evaluationId } from '../evaluations/evaluationId.ts'
import type { StoredModel } from '../kinds/workingModel.ts'
import { indexedModel } from '../repositories/indexedModel.ts'
import { pastAsKept } from './pastAsKept.ts'
import { indexScopes } from './treeIndex.ts'

const stored = (more: object) =>
  ({ name: '', elements: [], relations: [], diagrams: [], ...more }) as StoredModel
const seen = (id: string, ...kinds: readonly string[]) => ({ id, history: kinds.map((kind) => ({ kind })) })
const evaluated = (scope: string) => {
  const block = { scope, id: 'log' }
  return { id: evaluationId(block), block }
}
const about = (id: string, said: string) => ({ id: said, about: { kind: 'element', id } })

test('what has moved between scopes since stands where it is now, and all else as it was', () => {
  const then = stored({
    elements: [
      element('crm', { vendor: 'Old' }),
      element('gone'),
      element('erp', { ref: 'it' }),
      element('shop'),
    ],
    observations: [seen('left'), seen('deleted')],
    comments: [about('gone', 'earlier'), about('shop', 'kept')],
    evaluations: [evaluated('it')],
  })
  const now = stored({
    elements: [element('crm', { ref: 'it' }), element('erp', { vendor: 'Ours' }), element('new')],
    observations: [seen('left', 'moved'), seen('came', 'movedIn')],
    comments: [about('erp', 'since')],
  })
  const it = stored({
    elements: [element('crm'), element('gone'), element('erp', { ref: 'sales' })],
  })
  const lab = stored({ elements: [element('log', { kind: 'buildingBlock' })] })
  const models = Object.entries({ sales: now, it, lab }).map(([path, model]) => ({
    path,
    model: indexedModel(model),
  }))

  expect(pastAsKept(then, now, { scope: 'sales', index: indexScopes(models) })).toMatchObject({
    elements: [
      element('shop'),
      element('crm', { ref: 'it' }),
      element('gone', { ref: 'it' }),
      element('erp', { vendor: 'Ours' }),
    ],
    observations: [seen('deleted'), seen('left', 'moved'), seen('came', 'movedIn')],
    comments: [about('shop', 'kept'), about('erp', 'since')],
    evaluations: [evaluated('lab')],
  })
})
