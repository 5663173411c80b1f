import { expect, test } from 'vitest'

import { refused } from '#shared/agentTools/agentAnswer.ts'
import { TOOLS } from '#shared/agentTools/toolList.ts'

import { jsonIn } from '../calls/jsonAnswer.ts'
import { describeApi } from './describeApi.ts'
import { SCRIPT_METHODS } from './scriptApi.ts'

const asked = (args: Parameters<typeof describeApi>[0]) => jsonIn(describeApi(args)) as never

test('every tool but two is a method of its own, and the areas are few', () => {
  const names = new Set(SCRIPT_METHODS.map(({ name }) => name))
  expect(names.size).toBe(TOOLS.length - 2)
  expect([...names].filter((name) => /(^|\.)$/.test(name))).toEqual([])
  const { areas, notInScripts } = asked({}) as {
    areas: Record<string, string[]>
    notInScripts: string[]
  }
  expect(areas).toMatchObject({ bk: ['search'], preview: ['merge', 'move'], people: expect.any(Array) })
  expect(areas).not.toHaveProperty('element')
  expect(notInScripts).toContain('scopes.create')
})

test.each([
  ['elements.list', /^elements\.list\(args\?: \{.*kind\?: "actor" \| .*\} & ListArgs\): Promise<unknown>$/],
  ['images.list', /^images\.list\(args\?: ListArgs\)/],
  ['search', /^search\(args: \{ .*query: string/],
  ['project.current', /^project\.current\(\): Promise<unknown>$/],
  ['decisions.propose', /proposedBy\?: PersonRef; .*principles\?: PrinciplesCited/],
  ['people.add', /^people\.add/],
])('%s says how it is called', (method, signature) => {
  expect(asked({ method })).toMatchObject({ method, signature: expect.stringMatching(signature) })
})

test('a method is described with its arguments, those of records too, and with its rules', () => {
  expect(asked({ method: 'decisions.propose' })).toMatchObject({
    tool: 'decision.propose',
    args: { 'signers[].role': expect.any(String), 'principles[].id': expect.any(String) },
  })
  expect(asked({ method: 'people.add' })).toHaveProperty('notInScript')
  expect(asked({ area: 'canvas', detail: 'full' })).toMatchObject({
    methods: expect.arrayContaining([expect.objectContaining({ args: expect.any(Object) })]),
  })
  expect(asked({ topic: 'paging', method: 'search' })).toMatchObject({
    topic: 'paging',
    text: expect.any(String),
  })
  expect(describeApi({ topic: 'batch' })).toEqual(
    refused('agent.unknownId', 'topic batch: api.describe with nothing asked lists them'),
  )
})
