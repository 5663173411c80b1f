import { expect, expectTypeOf, test } from 'vitest'

import type { Zone } from '#renderer/geometry/boardLimits.ts'
import { COMMENTABLE_KINDS } from '#renderer/model/comments/commentable.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import { ELEMENT_KINDS } from '#renderer/model/kinds/elementKinds.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { CITING_KINDS } from '#renderer/model/principles/citable.ts'
import { SEARCH_KINDS } from '#renderer/model/search/searchedRecords.ts'
import * as told from '#shared/agentTools/wordLists.ts'

test.each<[list: string, told: readonly string[], known: readonly string[]]>([
  ['CITING_KINDS', told.CITING_KINDS, CITING_KINDS],
  ['COMMENTABLE_TOOL_KINDS', told.COMMENTABLE_TOOL_KINDS, COMMENTABLE_KINDS],
  [
    'SEARCH_HIT_KINDS',
    told.SEARCH_HIT_KINDS,
    SEARCH_KINDS.map((kind) => (kind === 'decision' ? 'adr' : kind)),
  ],
  ['TOOL_ELEMENT_KINDS', told.TOOL_ELEMENT_KINDS, ELEMENT_KINDS.filter((kind) => kind !== 'buildingBlock')],
])('agents are told the words that the model knows: %s', (_, words, known) => {
  expect([...words].sort()).toEqual([...known].sort())
})

test('words of which the model keeps no list are its own all the same', () => {
  expectTypeOf<(typeof told.CAUSE_STATES)[number]>().toEqualTypeOf<Cause['state']>()
  expectTypeOf<(typeof told.LINE_STYLES)[number]>().toEqualTypeOf<NonNullable<Relation['lineStyle']>>()
  expectTypeOf<(typeof told.ZONES)[number]>().toEqualTypeOf<Zone>()
})
