/*
 * Pins the complaints that checkArguments gives, word for word, and the types that readArguments
 * derives from a schema. One schema with an argument of each form serves all the tests. The first
 * table covers missing and null arguments, the second lays one deviation at a time over arguments
 * that otherwise fit, and the last test looks at types as well as a value. Since an agent reads
 * these sentences, a change of wording in the checker has to be made here too.
 */
import { expect, expectTypeOf, test } from 'vitest'

import {
  boolean,
  fields,
  integer,
  number,
  openRecord,
  record,
  records,
  string,
  strings,
  word,
  wordMap,
  words,
} from './argumentForms.ts'
import type { PersonGiven } from './argumentForms.ts'
import { checkArguments, readArguments } from './checkArguments.ts'
import { personArgument } from './toolSpec.ts'

/**
 * Only "id" and "kind" are required, so each row of the second table can leave out the arguments
 * that it is not about. "signers" and "to" have required names of their own, which brings the
 * check of nested records into play.
 */
const schema = fields(
  {
    id: string(''),
    kind: word('', ['solid', 'dotted']),
    level: integer('', { minimum: 1, maximum: 16e6 }),
    order: number(''),
    flag: boolean(''),
    ids: strings(''),
    kinds: words('', ['element', 'view']),
    owner: personArgument(''),
    signers: records('', { name: personArgument(''), role: string('') }, ['name']),
    to: record('', { unitId: string('') }, ['unitId']),
    aspects: wordMap('', ['managed', 'none']),
    needs: openRecord(''),
  },
  ['id', 'kind'],
)

/**
 * Both a person of the wrong type and an object without a person get this one sentence.
 */
const NO_PERSON = '"owner" must be text, or { "person": id } with an id from people.list'

// Absent arguments count as an empty object, so undefined and null are told that "id" is missing
// rather than that an object is wanted. A list is no object here. An explicit null satisfies
// "required"; only a name left out altogether is missing.
test.each<[args: unknown, complaint: string | undefined]>([
  [undefined, '"id" is required'],
  [null, '"id" is required'],
  [[], 'arguments must be an object'],
  ['id', 'arguments must be an object'],
  [{ id: null, kind: null }, undefined],
  [{ id: 'a' }, '"kind" is required'],
])('wants what the tool needs, where null counts as said: %j', (args, complaint) => {
  expect(checkArguments(schema, args)).toBe(complaint)
})

// Level is tried just outside both ends of its range: 0 falls below 1, and 16e6 + 1 lies one above
// the maximum. The last row names a property that every plain object inherits, so it fails if
// schema names are looked up without asking whether they are the schema's own.
test.each<[args: object, complaint: string | undefined]>([
  [{ id: 7 }, '"id" must be a string'],
  [{ kind: 'Solid' }, '"kind" must be one of solid, dotted'],
  [{ level: 2.5 }, '"level" must be an integer'],
  [{ level: '5' }, '"level" must be an integer'],
  [{ level: 0 }, '"level" must be at least 1'],
  [{ level: 16e6 + 1 }, '"level" must be at most 16000000'],
  [{ order: -2.5 }, undefined],
  [{ order: Infinity }, '"order" must be a number'],
  [{ flag: 'true' }, '"flag" must be true or false'],
  [{ ids: ['a', null] }, '"ids" must be a list of strings'],
  [{ kinds: ['view', 'person'] }, '"kinds" holds person, which is not one of element, view'],
  [{ owner: 'Ann' }, undefined],
  [{ owner: { person: 'p1' } }, undefined],
  [{ owner: { person: 7 } }, NO_PERSON],
  [{ owner: {} }, NO_PERSON],
  [{ signers: {} }, '"signers" must be a list'],
  [{ signers: [{ name: 'Ann' }, { role: 'CIO' }] }, '"signers" [1] has a problem: "name" is required'],
  [{ signers: [null] }, '"signers" [0] must be an object'],
  [{ to: { unitId: 'u', role: 'r' } }, '"to" has a problem: "role" is not an argument of this tool'],
  [{ aspects: { cost: null, risk: 'managed' } }, undefined],
  [{ aspects: { cost: 'fine' } }, '"aspects" .cost must be one of managed, none'],
  [{ needs: { anything: [1] } }, undefined],
  [{ needs: 'much' }, '"needs" must be an object'],
  [{ colour: 'red' }, '"colour" is not an argument of this tool'],
  [{ constructor: 'x' }, '"constructor" is not an argument of this tool'],
])('says what is wrong with %j', (args, complaint) => {
  // The row is spread last, so it can replace the valid id or kind, as { id: 7 } does. Whatever
  // complaint comes back is then due to the row alone.
  expect(checkArguments(schema, { id: 'a', kind: 'solid', ...args })).toBe(complaint)
})

test('types the arguments by their schema', () => {
  const read = readArguments(schema, { id: 'a', kind: 'solid', signers: [{ name: { person: 'p1' } }] })
  // Narrows the union for the lines below, and fails the test with the complaint itself if the
  // arguments are refused.
  if (!('args' in read)) throw new Error(read.complaint)

  expect(read.args.signers?.[0]?.name).toEqual({ person: 'p1' })
  // A required argument still has null in its type, since null passes as said. An optional one,
  // such as order below, has undefined as well.
  expectTypeOf(read.args.kind).toEqualTypeOf<'solid' | 'dotted' | null>()
  expectTypeOf(read.args.order).toEqualTypeOf<number | null | undefined>()
  expectTypeOf(read.args.owner).toEqualTypeOf<PersonGiven | null | undefined>()
  // Each entry of a word map may be null too, which matches the check: { cost: null } passes.
  expectTypeOf(read.args.aspects).toEqualTypeOf<
    { readonly [key: string]: 'managed' | 'none' | null } | null | undefined
  >()
})
