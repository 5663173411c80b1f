import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { newAdr } from '#renderer/model/decisions/decisions.ts'
import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { Element } from '#renderer/model/kinds/element.ts'
import type { Principle } from '#renderer/model/kinds/principle.ts'
import { translator } from '#shared/words/translate.ts'

import { drawRef } from './drawRef.tsx'
import { RefBlock } from './RefBlock.tsx'
import type { ReferenceReads, StoodAt } from './referenceReads.ts'
import { ReferencesProvider } from './referencesContext.ts'

const t = translator('en')
const decision = newAdr({ id: 'adr', number: 3, title: 'Use a log', date: '2026-01-01', t })
const principle: Principle = {
  id: 'open',
  number: 1,
  title: 'Open first',
  statement: '```ref\nprinciple: it#open\n```',
  aspects: [{ id: 'a', number: 2, text: 'Buy nothing closed', nature: 'design' }],
  lastAspect: 2,
  groups: [],
  regime: 'fixed',
  status: 'accepted',
}
const block: Element = {
  id: 'log',
  kind: 'buildingBlock',
  name: 'Log',
  lifecycle: 'live',
  capabilities: [{ id: 'order', text: 'Keeps the order' }],
  contexts: [{ id: 'shop', name: 'Shop', needs: { order: 2 } }],
  sbbs: ['Kafka', 'Files'].map((name) => ({ id: name, name, sort: 'product', status: 'candidate' })),
}
const weighed = (option: string) => ({
  ...startedEvaluation({ scope: 'it', id: 'log' }, ['shop']),
  options: [option],
  coverage: { [option]: { order: { level: 1 } } } as const,
})
const openDecision = vi.fn<(id: string) => void>()
const reads: ReferenceReads = {
  principle: (scope, id) => (scope === 'it' && id === 'open' ? principle : undefined),
  openPrinciple: vi.fn<ReferenceReads['openPrinciple']>(),
  block: (id) => (id === 'log' ? { scope: 'it', block } : undefined),
  evaluation: (_, scope) => (scope === '' ? { scope, evaluation: weighed('Kafka') } : undefined),
  openBlock: vi.fn<ReferenceReads['openBlock']>(),
  records: {
    decision: (id) => (id === 'adr' ? decision : undefined),
    observation: () => undefined,
    openDecision,
    openObservation: vi.fn<(id: string) => void>(),
  },
}

function drawn(code: string, given: Partial<ReferenceReads> = {}) {
  const draw = (fields: ReadonlyMap<string, string>) =>
    drawRef(fields, { ...reads, ...given }, t, (path) => path || 'Vennmark')
  const { container } = render(
    <ReferencesProvider value={{ referables: () => [], draw }}>
      <RefBlock code={code} />
    </ReferencesProvider>,
  )
  return container
}

test.each([
  { code: 'principle: it#open', shows: 'PR-0001 Open first```ref\nprinciple: it#open\n```' },
  { code: 'principle: it#open\naspect: 2', shows: 'PR-0001.2 Open firstBuy nothing closed' },
  { code: 'principle: it#open\naspect: 1', shows: 'What this refers to is gone: principle: it#open' },
  { code: 'evaluation: log\nscope: it', shows: 'What this refers to is gone: evaluation: log' },
  { code: 'decision: gone', shows: 'What this refers to is gone: decision: gone' },
  { code: '\nwhatever: x\nmore', shows: 'What this refers to is gone: whatever: x' },
  {
    code: 'decision: adr',
    given: { records: undefined },
    shows: 'decision: adr, in the scope this document is about',
  },
])('“$code” shows $shows', ({ code, given, shows }) => {
  expect(drawn(code, given).textContent).toBe(shows)
})

test('a building block shows what each use needs of it, and leads to its page', async () => {
  drawn('evaluation: log')
  expect(await screen.findByRole('gridcell', { name: 'Keeps the order, Shop: needed' })).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Open Log' }))
  expect(reads.openBlock).toHaveBeenCalledExactlyOnceWith('log')
})

test('a decision shows as it stands now, and leads to its record', async () => {
  expect(drawn('decision: adr').textContent).toBe('ADR-0003 Use a logProposedOpen')
  await userEvent.click(screen.getByRole('button', { name: 'Open' }))
  expect(openDecision).toHaveBeenCalledExactlyOnceWith('adr')
})

test.each<{ what: string; stoodAt?: StoodAt; shows: string; says: string }>([
  { what: 'nobody can tell how it stood', shows: 'Kafka', says: 'Log in VennmarkOpen' },
  { what: 'nothing changed', stoodAt: async () => 'same', shows: 'Kafka', says: 'as it stood' },
  {
    what: 'it was found as it stood',
    stoodAt: async () => weighed('Files'),
    shows: 'Files',
    says: 'as it stood',
  },
  {
    what: 'the history fails',
    stoodAt: () => Promise.reject(new Error('x')),
    shows: 'Kafka',
    says: 'changed since',
  },
])('an evaluation of a past revision, where $what', async ({ stoodAt, shows, says }) => {
  const container = drawn('evaluation: log\nscope: -\nat: r1', { stoodAt })
  await vi.waitFor(() => expect(container.textContent).toContain(says))
  expect(await screen.findByRole('columnheader', { name: new RegExp(`^${shows}`) })).toBeTruthy()
})

test('where texts refer to nothing, the block stands as it was written', () => {
  const { container } = render(<RefBlock code="decision: adr" />)
  expect(container.textContent).toBe('decision: adr')
})
