import { renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import { FIXED_ON_A_STANDIN } from '#renderer/model/elements/standIns.ts'
import type { Relation, RelationType } from '#renderer/model/kinds/relation.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { ModelAt } from '#renderer/model/repositories/readScopes.ts'
import { NOT_LISTED } from '#renderer/model/treeIndex/scopeTree.ts'
import { indexScopes } from '#renderer/model/treeIndex/treeIndex.ts'
import { indexWithUnread } from '#renderer/model/treeIndex/unreadScopes.ts'
import { repositoriesIn } from '#renderer/storage/kept/keptRepositories.ts'
import { MemoryStore } from '#renderer/storage/transactions/memoryStore.ts'

import { element } from '../../../../test/drivers/openBoard.ts'
import { holds, organisationOf } from '../../../../test/drivers/organisationOf.ts'
import { useWorkspaceOwnership } from './useWorkspaceOwnership.ts'

const row = (sourceId: string, type: RelationType, targetId: string): Relation => ({
  id: sourceId + targetId,
  type,
  sourceId,
  targetId,
})
const { units, roles, unitTypes, assignments } = organisationOf({
  roles: { head: { name: 'Head' } },
  units: { sales: { name: 'Sales' } },
  assignments: [holds('ada', 'head', 'sales')],
})

/** The open scope "shop" draws a customer file that "care" keeps, and a service of the organisation. */
const open: StoredModel = {
  name: 'Shop',
  elements: [
    element('till', 'application', { partyId: 'sales' }),
    element('crm', 'application', { ref: 'care' }),
    element('pos', 'application', { ref: 'care' }),
    element('mail', 'platformService', { ref: '' }),
  ],
  relations: [row('till', 'uses', 'mail')],
  diagrams: [],
}
const SCOPES: readonly ModelAt[] = [
  {
    path: '',
    model: {
      elements: [
        ...units,
        element('mail', 'platformService', { name: 'Mail', shared: true }),
        element('hall', 'platform'),
      ],
      relations: [row('hall', 'realises', 'mail')],
      roles,
      unitTypes,
      assignments,
      operatingRules: [{ id: 'applicationOwner', role: 'head' }],
    },
  },
  {
    path: 'care',
    model: {
      elements: [
        element('crm', 'application', { name: 'CRM', owner: 'Bob' }),
        element('pos', 'application', { partyId: 'sales' }),
      ],
      relations: [],
    },
  },
  { path: 'shop', model: open },
]

/** The index is of a moment ago, when the open scope was as in `open`. */
function ownership(model = open, scopesRead = SCOPES, unread: readonly string[] = []) {
  const index = indexWithUnread(indexScopes(scopesRead), unread)
  const onOpenScope = vi.fn()
  const onTakeOver = vi.fn()
  const onDefine = vi.fn()
  const { scopes } = repositoriesIn(new MemoryStore(), 'memory', 'me')
  const s = (key: string, values: object = {}) => [key, ...Object.values(values)].join(' ')
  const nameOfScope = (path: string) => path || 'Water'
  const input = {
    scope: 'shop',
    model,
    index,
    scopes,
    tree: NOT_LISTED,
    s,
    nameOfScope,
  }
  const { result, rerender } = renderHook(() =>
    useWorkspaceOwnership({ ...input, today: '2026-01-01', onOpenScope, onTakeOver, onDefine }),
  )
  const answersFor = (id: string) =>
    result.current.answersFor!(
      model.elements.find((each) => each.id === id)!,
      { readOnly: false },
    )
  const drawnAgain = () => {
    rerender()
    return result.current
  }
  return { ...result.current, answersFor, drawnAgain, onOpenScope, onTakeOver, onDefine, index }
}

test('an element that another scope defines says who does, and leads there', () => {
  const { ownerOf, onOpenScope } = ownership()
  const owner = ownerOf!('crm')
  expect(owner).toMatchObject({ label: 'care', fields: FIXED_ON_A_STANDIN })
  owner?.onShow?.()
  expect(onOpenScope).toHaveBeenCalledWith('care', { page: 'element', id: 'crm' })
  expect(ownerOf!('till')).toBeUndefined()
  expect(ownerOf!('mail')?.label).toBe('Water')
})

test('the card of such an element says so too, and warns where it is no longer as its scope has it', () => {
  const { noteFor } = ownership()
  expect(noteFor!('crm')).toEqual({ from: 'standIn.from care', warning: 'check.drift CRM care  0 0' })
  expect(noteFor!('pos')).toEqual({ from: 'standIn.from care' })
  expect(noteFor!('till')).toBeUndefined()
})

test('a copy that says something else than its definition can take over what that says', () => {
  const { ownerOf, onTakeOver } = ownership()
  ownerOf!('crm')?.onTakeOver?.()
  expect(onTakeOver).toHaveBeenCalledWith({ id: 'crm', name: 'CRM', ref: 'care' })
  expect(ownerOf!('pos')?.onTakeOver).toBeUndefined()
  const elements = [element('pos', 'application', { ref: 'care', vendor: 'Acme' })]
  expect(ownership({ ...open, elements }).ownerOf!('pos')?.onTakeOver).toBeDefined()
})

test('what only copies are left of can be defined here, but not while a scope may define it that would not read', () => {
  const left: StoredModel = { ...open, elements: [element('left', 'application', { ref: 'care' })] }
  const { ownerOf, onDefine } = ownership(left, [{ path: 'shop', model: left }])
  ownerOf!('left')?.onDefine?.()
  expect(onDefine).toHaveBeenCalledWith('left')
  const partly = ownership(left, [{ path: 'shop', model: left }], ['care'])
  expect(partly.ownerOf!('left')?.onDefine).toBeUndefined()
  expect(ownership().ownerOf!('crm')?.onDefine).toBeUndefined()
})

test('a board is not built anew for notes that are the same', () => {
  const { noteFor, drawnAgain } = ownership()
  expect(drawnAgain().noteFor).toBe(noteFor)
})

test('whoever answers for an application is found by its record elsewhere, or by the rules', () => {
  const { answersFor } = ownership()
  expect(answersFor('crm').answeredBy).toEqual({ owner: 'Bob' })
  expect(answersFor('pos').answeredBy?.owner).toBe('Sales')
  expect(answersFor('till').answeredBy).toEqual({
    workedOut: { people: [{ person: 'ada' }], role: 'Head', unit: 'Sales' },
  })
})

test('what others keep is offered, and told of', () => {
  const { answersFor, technology } = ownership()
  expect(answersFor('till').parties).toEqual([{ id: 'sales', name: 'Sales', where: 'Water' }])
  expect(answersFor('till').leverage?.services).toEqual([
    { id: 'mail', name: 'Mail', platforms: [{ id: 'hall', name: 'hall' }] },
  ])
  expect(ownership({ ...open, relations: [] }).answersFor('till').leverage?.services).toEqual([])
  const ended = { ...row('till', 'uses', 'mail'), validUntil: '2025-12-31' }
  expect(ownership({ ...open, relations: [ended] }).answersFor('till').leverage?.services).toEqual([])
  expect(answersFor('mail').offeredBeyond).toEqual(['till'])
  expect(technology.elsewhere).toMatchObject([
    { id: 'hall', kind: 'platform', where: 'Water' },
    { id: 'mail', kind: 'platformService', shared: true },
  ])
  expect(technology.standInFor('hall')).toMatchObject({ id: 'hall', ref: '' })
})

test('what runs a copy, and what it uses, is told as the scope that defines it has it', () => {
  const care = { path: 'care', model: { elements: [], relations: [row('crm', 'hostedOn', 'hall')] } }
  const { answersFor } = ownership({ ...open, relations: [row('crm', 'uses', 'mail')] }, [...SCOPES, care])
  expect(answersFor('crm').saidElsewhere).toEqual({ hostedOn: ['hall'], uses: ['mail'] })
  expect(answersFor('till').saidElsewhere).toBeUndefined()
})
