import { expect, test } from 'vitest'

import type { Decision } from '#renderer/model/kinds/decision.ts'

import { connectAgent } from '../../../../test/drivers/agentDriver.ts'
import { element } from '../../../../test/drivers/smallRecords.ts'

const signed = (id: string, more: object = {}) =>
  ({
    id,
    number: 4,
    title: 'Cloud first',
    status: 'accepted',
    date: '2026-01-01',
    body: '',
    signers: [{ name: { person: 'p0' }, signedAs: 'Ann Young' }],
    ...more,
  }) as Decision

const below = { id: 'ob', number: 1, title: 'Cloud is slow', history: [], impact: 'major', body: '' }
const initiative = { id: 'in', number: 2, title: 'To the cloud', status: 'draft', initiative: true, body: '' }

const given = {
  scopes: {
    sales: {
      elements: [element('crm', { name: 'Cloud CRM' })],
      decisions: [signed('own', { subjectId: 'crm' })],
    },
    'sales/web': {
      observations: [below],
      transitions: [{ ...initiative, elements: [], decisions: [], milestones: [] }],
    },
  },
  people: [{ name: 'Ann Ames' }],
  session: { ancestorDecisions: () => [signed('above')] },
}

test('a search reaches the decisions above and what was found out and is planned below', async () => {
  const agent = await connectAgent(given)
  const { hits } = await agent.call('search', { query: 'cloud' })
  expect(hits).toEqual([
    expect.objectContaining({ kind: 'element', elementId: 'crm', elementKind: 'application' }),
    expect.objectContaining({ kind: 'adr', adrId: 'own', scope: 'application', subjectName: 'Cloud CRM' }),
    expect.objectContaining({ kind: 'adr', adrId: 'above', scope: 'group', number: 4, label: 'ADR-0004' }),
    expect.objectContaining({ kind: 'plan', planId: 'in', scopePath: 'sales/web' }),
    expect.objectContaining({ kind: 'observation', status: 'major', scopePath: 'sales/web' }),
  ])
  expect((hits as object[])[2]).not.toHaveProperty('scopePath')
  expect(await agent.call('search', { query: 'cloud', kinds: ['adr'], limit: 1 })).toMatchObject({
    hits: [{ adrId: 'own' }],
  })
})

test('nobody is found by a name that is withheld', async () => {
  const kindsFound = async (agentsSee: 'names' | 'pseudonyms', query: string) => {
    const agent = await connectAgent({ ...given, policy: { agentsSee } })
    return ((await agent.call('search', { query })).hits as { kind: string }[]).map(({ kind }) => kind)
  }
  expect(await kindsFound('names', 'ames')).toEqual(['adr', 'adr', 'person'])
  expect(await kindsFound('names', 'young')).toEqual(['adr', 'adr'])
  expect(await kindsFound('pseudonyms', 'ames')).toEqual([])
  expect(await kindsFound('pseudonyms', 'young')).toEqual([])
  expect(await kindsFound('pseudonyms', 'code0')).toEqual(['adr', 'adr', 'person'])
})
