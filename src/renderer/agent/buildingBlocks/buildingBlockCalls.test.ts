/*
 * Runs the evaluation and block calls through a connected agent and compares both the answers and
 * the model they leave behind. One block, log, serves as the fixture throughout: the first tests
 * evaluate it from a scope that does not keep it, the later ones keep it in sales and rewrite its
 * lists. Refusals are checked by code, and by their wording where that tells the agent what to do
 * next.
 */
import { expect, test } from 'vitest'

import { startedEvaluation } from '#renderer/model/evaluations/evaluationCommands.ts'
import type { JsonRecord } from '#shared/files/jsonRecord.ts'
import { connectAgent, refusal, TODAY } from '#test/drivers/agentDriver.ts'
import { element } from '#test/drivers/smallRecords.ts'

const BAD = 'agent.badArguments'
const UNKNOWN = 'agent.unknownId'

/**
 * The name is the id in capitals, so kafka is found by its id and Kafka only through the name
 * KAFKA, compared without case.
 */
const solution = (id: string) => ({ id, name: id.toUpperCase(), sort: 'product', status: 'candidate' })
/**
 * The needs tie the lists together: till needs order and lab needs speed, so a capability cannot
 * be dropped while a context that needs it stays.
 */
const log = element('log', {
  kind: 'buildingBlock',
  name: 'Log',
  description: 'For the tills',
  capabilities: [
    { id: 'order', text: 'Keeps the order', function: 'sell', aspect: { scope: '', id: 'open', number: 1 } },
    { id: 'speed', text: 'Is fast' },
  ],
  contexts: [
    { id: 'till', name: 'Till', description: 'At the counter', needs: { order: 3 } },
    { id: 'lab', name: 'Lab', needs: { speed: 1 } },
  ],
  sbbs: ['kafka', 'files'].map(solution),
})
/**
 * An evaluation of the same block in another scope, to copy from. The new one is expected to take
 * its options and coverage, yet to hold till and not lab as its context.
 */
const copied = {
  ...startedEvaluation({ scope: '', id: 'log' }, ['lab']),
  options: ['files'],
  coverage: { files: { order: { level: 2 } } },
  chosen: 'files',
}
/**
 * This citation about the block is the one that the proposal carries over to its decision, where
 * it is counted as supports 1.
 */
const citation = {
  id: 'ci',
  about: { kind: 'element', id: 'log' },
  principle: { scope: '', id: 'open' },
  stance: 'follows',
  on: '2025-01-01',
}

/**
 * The block lies in the root scope and the earlier evaluation in care, while the calls run in
 * Sales, so the lookups have to cross scopes.
 */
const connect = () =>
  connectAgent({
    scopes: { '': { elements: [log], citations: [citation] }, care: { evaluations: [copied] } },
  })

test('a scope weighs a block that another one keeps, and proposes what to choose', async () => {
  const agent = await connect()
  const started = await agent.change('evaluation.add', {
    block: 'log',
    contexts: [' TILL '],
    copyFrom: 'care',
  })
  expect(started).toEqual({
    evaluation: '-~log',
    block: 'log',
    contexts: ['till'],
    options: ['files'],
    revision: expect.any(Number),
  })
  // A scope holds one evaluation for a block, so the second start is refused and points to rating
  // instead.
  expect(await agent.call('evaluation.add', { block: 'log' })).toMatchObject({
    refusal: BAD,
    detail: expect.stringContaining('already evaluates Log'),
  })

  const block = { id: 'log' }
  const propose = { block: 'log', option: 'Kafka' }
  // Kafka is a solution of the block, but the options copied from care are just files, so it must
  // be rated before it can be proposed.
  expect(await agent.call('evaluation.propose', propose)).toMatchObject({ refusal: BAD })
  const cell = { option: 'Kafka', capability: 'keeps the order', level: 4 }
  const rated = { option: 'kafka', capability: 'order', level: 4 }
  expect(await agent.change('evaluation.rate', { block, ...cell, how: ' By design ' })).toMatchObject(rated)
  expect(await agent.change('evaluation.rate', { block, cells: [cell] })).toMatchObject({ cells: [rated] })
  // Rating kafka twice lists it once, and the second rating, which gave no how, replaced the cell
  // with the words of the first.
  expect(agent.model().evaluations).toEqual([
    {
      ...startedEvaluation({ scope: '', id: 'log' }, ['till']),
      options: ['files', 'kafka'],
      coverage: { files: { order: { level: 2 } }, kafka: { order: { level: 4 } } },
    },
  ])

  const proposed = await agent.change('evaluation.propose', propose)
  expect(proposed).toMatchObject({ number: 1, status: 'proposed', chooses: 'kafka', supports: 1 })
  // The proposal writes two records together: the decision, and a citation about it whose stance
  // is supports, where the block's own was follows.
  expect(agent.model()).toMatchObject({
    decisions: [{ title: 'KAFKA for Log in Sales', date: TODAY, chooses: { option: 'kafka' } }],
    citations: [{ about: { kind: 'decision', id: proposed.decision }, stance: 'supports' }],
  })
})

// Each row is spread over a call that names log, so the last row replaces the block. There the
// evaluation exists, but its block is kept in the root scope and not in care. The __proto__ row
// shows that solutions are looked up among the records and not as keys of an object.
test.each([
  [{ option: 'kafka' }, refusal(BAD, 'a cell needs option, capability and level together')],
  [{}, refusal(BAD, 'name a cell by option, capability and level, or several in cells')],
  [{ option: '__proto__', capability: 'order', level: 1 }, refusal(UNKNOWN, 'solution __proto__ of Log')],
  [{ option: 'kafka', capability: 'taste', level: 1 }, refusal(UNKNOWN, 'capability taste of Log')],
  [
    { block: { id: 'log', scope: 'care' }, option: 'kafka', capability: 'order', level: 1 },
    refusal(UNKNOWN, "this scope's evaluation of building block log"),
  ],
])('%j is no rating', async (args, answer) => {
  const agent = await connect()
  // The evaluation must exist, or the rows would be refused for its absence before their cells are
  // read.
  await agent.change('evaluation.add', { block: 'log' })
  expect(await agent.call('evaluation.rate', { block: { id: 'log' }, ...args })).toEqual(answer)
})

test('the lists of a block are written whole, and keep what an agent cannot say', async () => {
  const agent = await connectAgent({ scopes: { sales: { elements: [log] } } })
  // The need is named by the words of the capability in another case, and is stored under the id
  // order.
  const contexts = [{ id: 'till', name: 'Till', needs: { 'keeps the ORDER': 4 } }]
  expect(await agent.change('block.update', { id: 'log', contexts })).toMatchObject({
    changed: ['contexts'],
    contexts: [{ id: 'till', name: 'Till' }],
  })
  // Leaving out speed is accepted only because the write above already replaced the contexts: lab,
  // which needed speed, is gone. The capability order is sent without its aspect and is expected
  // to keep it.
  const lists = {
    capabilities: [{ id: 'order', text: 'In order', must: true }, { text: 'Cheap' }],
    sbbs: [{ name: ' Own ', sort: 'inHouse' }],
  }
  const said = await agent.change('block.update', { id: 'log', ...lists })
  expect(agent.element('log')).toMatchObject({
    capabilities: [{ id: 'order', text: 'In order', must: true, aspect: { id: 'open' } }, { text: 'Cheap' }],
    contexts: [{ needs: { order: 4 } }],
    sbbs: [{ name: 'Own', status: 'candidate' }],
  })
  expect(said).toMatchObject({ capabilities: [{ id: 'order' }, { id: expect.any(String) }] })
})

test('what was read of a block can be written back, and nothing of it is lost', async () => {
  const agent = await connectAgent({ scopes: { sales: { elements: [log] } } })
  const { blocks } = await agent.call('blocks.list')
  const [read] = blocks as readonly JsonRecord[]
  expect(read).toMatchObject({ description: 'For the tills' })
  // The list that is read as solutions is written as sbbs, hence the new name.
  const { capabilities, contexts, solutions: sbbs } = read!
  await agent.call('block.update', { id: 'log', capabilities, contexts, sbbs })
  expect(agent.element('log')).toEqual(log)
})

// Each row is spread over the id log. The crm row names an element that is not a building block,
// and the row that keeps only speed fails because the stored context till still needs order.
test.each([
  [{}, { refusal: BAD }],
  [{ id: 'crm', sbbs: [] }, { refusal: UNKNOWN }],
  [{ contexts: [{ name: 'X', needs: { taste: 1 } }] }, { refusal: BAD }],
  [{ contexts: [{ name: 'X', needs: { order: 5 } }] }, refusal(BAD, 'a need is a level from 0 to 4, not 5')],
  [{ capabilities: [{ id: 'speed', text: 'Fast' }] }, { refusal: 'command.badBlock' }],
  [{ sbbs: [{ name: 'X', sort: null }] }, { refusal: 'command.badBlock' }],
])('a block does not become %j', async (args, answer) => {
  const agent = await connectAgent({ scopes: { sales: { elements: [log, element('crm')] } } })
  expect(await agent.call('block.update', { id: 'log', ...args })).toMatchObject(answer)
})
