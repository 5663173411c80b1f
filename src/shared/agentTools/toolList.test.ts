import { AjvJsonSchemaValidator } from '@modelcontextprotocol/sdk/validation/ajv'
import { expect, expectTypeOf, test } from 'vitest'

import { registerSourcePage } from '../places/pages.ts'
import type { ArgumentForm } from './argumentForms.ts'
import { checkArguments } from './checkArguments.ts'
import { MERGE_LINK_SENTENCE, REFUSAL_SENTENCE } from './refusalSentences.ts'
import { type ArgumentsOf, SPECS } from './toolList.ts'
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
  const misunderstood = SPECS.flatMap(({ name, inputSchema }) => {
    const sample = sampleOf(inputSchema)
    const { errorMessage } = validator.getValidator(JSON.parse(JSON.stringify(inputSchema)))(sample)
    const complaint = errorMessage ?? checkArguments(inputSchema, sample)
    return complaint === undefined ? [] : [`${name}: ${complaint}`]
  })

  expect(misunderstood).toEqual([])
})

test('what agents are told names only tools that there are', () => {
  const told = JSON.stringify(
    [SPECS, REFUSAL_SENTENCE, MERGE_LINK_SENTENCE].map((each) => Object.values(each)),
  )
  const named = new Set(told.match(/\b[a-z]\w*\.[a-z]\w*\b/gi))
  const others = ['api.describe', 'draw.io', 'values.body']

  expect([...named].filter((name) => ![...TOOL_NAMES, ...others].includes(name))).toEqual([])
})

test('agents may open pages and tabs that a source brings', () => {
  const open = SPECS.find(({ name }) => name === 'app.open')!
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
