import { expect, test } from 'vitest'

import { connectAgent, refusal } from '#test/drivers/agentDriver.ts'

const add = (name: string, more: object = {}) => ({ tool: 'element.add', args: { name, ...more } })
const ref = ($ref: string) => ({ $ref })

test('a batch lands as one step, in which a change may use what an earlier one answered', async () => {
  const { call, change, element, model, session } = await connectAgent()
  const steps = [
    add('Billing', { ifRevision: session.revision(), scope: 'sales' }),
    { tool: 'element.update', args: { id: ref('steps[0].id'), name: 'Invoices' } },
    { tool: 'relation.add', args: { type: 'flow', sourceId: ref('steps[0].id'), targetId: 'crm' } },
    add('Desk'),
  ]
  const tried = await call('batch', { steps, dryRun: true })
  expect(tried).toMatchObject({ dryRun: true, revision: session.revision() })
  expect(tried.changes).not.toEqual([])
  expect(model().elements).toHaveLength(3)

  const { steps: answers } = await change('batch', { steps, ifRevision: tried.revision })
  const [billing, , line, desk] = answers as [{ id: string }, object, { id: string }, { id: string }]
  expect(element(billing.id)?.name).toBe('Invoices')
  expect(model().relations.find(({ id }) => id === line.id)).toMatchObject({ sourceId: billing.id })
  // Another scope has a desk of its own.
  expect(desk.id).toBe('desk-2')
})

test.each([
  { what: 'no step', steps: [], detail: 'a batch needs at least one step' },
  { what: 'too many steps', steps: Array.from({ length: 201 }, () => add('x')), key: 'agent.tooManySteps' },
  {
    what: 'a tool that asks the session',
    steps: [add('x'), { tool: 'undo' }],
    detail: 'steps[1]: undo cannot be part of a batch',
  },
  {
    what: 'a batch within',
    steps: [{ tool: 'batch' }],
    detail: 'steps[0]: batch cannot be part of a batch',
  },
  { what: 'a step for another scope', steps: [add('x', { scope: '' })], key: 'agent.scopeNotOpen' },
  { what: 'a step for an older scope', steps: [add('x', { ifRevision: -1 })], key: 'agent.stale' },
  { what: 'a refused step', steps: [add('x'), add('')], detail: 'steps[1]: "name" must not be blank' },
  {
    what: 'a reference to the step itself',
    steps: [add('x', { kind: ref('steps[0].id') })],
    key: 'agent.badReference',
    detail: 'steps[0]: steps[0].id names step 0, which is not before this one',
  },
  {
    what: 'a reference to what every object has',
    steps: [add('x'), add('y', { kind: ref('steps[0].constructor') })],
    key: 'agent.badReference',
    detail: 'steps[1]: steps[0].constructor: step 0 answered no constructor',
  },
  {
    what: 'a reference that is none',
    steps: [add('x', { name: ref('id') })],
    key: 'agent.badReference',
    detail: 'steps[0]: "id" is not a reference: write "steps[<n>].<field>"',
  },
])('a batch with $what lands nothing', async ({ steps, key = 'agent.badArguments', detail }) => {
  const { call, session } = await connectAgent()
  const before = session.revision()
  expect(await call('batch', { steps })).toMatchObject(refusal(key, detail))
  expect(session.revision()).toBe(before)
})
