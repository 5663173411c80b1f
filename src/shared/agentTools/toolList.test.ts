import { AjvJsonSchemaValidator } from '@modelcontextprotocol/sdk/validation/ajv'
import { expect, expectTypeOf, test } from 'vitest'

import { registerSourcePage } from '../places/pages.ts'
import type { ArgumentForm } from './argumentForms.ts'
import { checkArguments } from './checkArguments.ts'
import { CODE_TOOL_NAMES, CODE_TOOLS } from './codeTools.ts'
import { codeInstructions, INSTRUCTIONS } from './instructions.ts'
import { MERGE_LINK_SENTENCE, REFUSAL_SENTENCE } from './refusalSentences.ts'
import { RULES } from './ruleTopics.ts'
import { type ArgumentsOf, TOOLS, toolSpec } from './toolList.ts'
import { TOOL_NAMES } from './toolNames.ts'

/** A value with everything in it that the form names. */
function sampleOf(form: ArgumentForm): unknown {
  if ('anyOf' in form) return { person: 'p1' }
  switch (form.type) {
    case 'string':
      return form.enum?.at(-1) ?? 'some text'
    case 'integer':
      return form.maximum ?? form.minimum ?? 7
    case 'number':
      return -0.5
    case 'boolean':
      return true
    case 'array':
      return [sampleOf(form.items)]
    case 'object':
      if (!('properties' in form)) {
        return { key: form.additionalProperties === true ? 1 : sampleOf(form.additionalProperties) }
      }
      return Object.fromEntries(
        Object.entries(form.properties).map(([name, property]) => [name, sampleOf(property)]),
      )
  }
}

test('an agent that checks its arguments by the schema it was given is understood', () => {
  const validator = new AjvJsonSchemaValidator()
  const misunderstood = [...TOOLS, ...CODE_TOOLS].flatMap(({ name, inputSchema }) => {
    const sample = sampleOf(inputSchema)
    const { errorMessage } = validator.getValidator(JSON.parse(JSON.stringify(inputSchema)))(sample)
    const complaint = errorMessage ?? checkArguments(inputSchema, sample)
    return complaint === undefined ? [] : [`${name}: ${complaint}`]
  })

  expect(misunderstood).toEqual([])
})

const TOLD = JSON.stringify([
  TOOLS,
  CODE_TOOLS,
  [...RULES],
  INSTRUCTIONS,
  codeInstructions('code'),
  REFUSAL_SENTENCE,
  MERGE_LINK_SENTENCE,
])

test('what agents are told names only tools that there are, and rules that they can read', () => {
  const told = (pattern: RegExp) => [...new Set(TOLD.match(pattern))]
  const known = [...TOOL_NAMES, ...CODE_TOOL_NAMES, ...Object.keys(REFUSAL_SENTENCE)]
  const others = ['bk.in', 'bk.elements', 'draw.io', 'unit.slots', 'values.body']

  expect(told(/\b[a-z]\w*\.[a-z]\w*\b/gi).filter((name) => ![...known, ...others].includes(name))).toEqual([])
  expect(told(/(?<=\(rules\.read )\w+(?=\))/g).filter((topic) => !RULES.has(topic))).toEqual([])
})

test.each<[tool: string, own: readonly string[], added: readonly string[]]>([
  ['element.draw', ['id'], ['scope', 'ifRevision']],
  ['undo', ['steps'], ['scope', 'ifRevision']],
  ['elements.list', ['query'], ['scope', 'cursor', 'fields', 'limit']],
  ['search', ['query', 'limit'], ['scope']],
  ['diagram.render', ['diagramId'], ['scope']],
  ['focus', ['elementId'], ['scope']],
  ['assignments.list', ['scope', 'on'], ['cursor', 'fields', 'limit']],
  ['people.list', ['query'], ['cursor', 'fields', 'limit']],
  ['scope.remove', ['path'], []],
  ['app.open', ['scope'], []],
  ['rules.read', ['about'], []],
])('%s takes what all tools of its sort take', (name, own, added) => {
  const taken = Object.keys(toolSpec(name)!.inputSchema.properties)
  const shared = ['scope', 'ifRevision', 'cursor', 'fields', 'limit']

  expect(taken).toEqual(expect.arrayContaining([...own, ...added]))
  expect(taken.filter((each) => shared.includes(each) && !own.includes(each))).toEqual(added)
})

test('a page of a list has its own default and its own most rows', () => {
  expect(toolSpec('comments.list')!.inputSchema.properties.limit).toEqual({
    type: 'integer',
    description: 'Rows per page; default 20.',
    minimum: 1,
    maximum: 200,
  })
})

test('agents may open pages and tabs that a source brings', () => {
  const open = toolSpec('app.open')!
  const place = { page: 'almanac', tab: 'tides' }
  expect(checkArguments(open.inputSchema, place)).toMatch('"page" must be one of home, board')

  registerSourcePage('almanac', ['tides'])
  expect(checkArguments(open.inputSchema, place)).toBeUndefined()
})

test('the row of a tool types the arguments of its calls', () => {
  expectTypeOf<ArgumentsOf<'element.rate'>['value']>().toEqualTypeOf<number | null>()
  expectTypeOf<ArgumentsOf<'project.export'>['format']>().toEqualTypeOf<
    'json' | 'markdown' | null | undefined
  >()
})
