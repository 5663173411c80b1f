import { expect, test } from 'vitest'

import type { Element } from '#renderer/model/kinds/element.ts'
import type { Relation } from '#renderer/model/kinds/relation.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, flow, openBoard } from '#test/drivers/openBoard.ts'

import { EMPTY_SELECTION } from '../../edits/boardSelection.ts'
import { goneOnDay } from './goneOnDay.ts'

const modelOf = (crm: Partial<Element> = {}, line: Partial<Relation> = {}) =>
  openBoard({
    elements: [element('CRM', 'application', crm), element('Shop', 'application')],
    relations: [flow('line', 'CRM', 'Shop', line)],
  }).model

const LINE = 'Line from CRM to Shop'

test.each([
  {
    what: 'a line that begins later',
    after: modelOf({}, { validFrom: '2030-01-01', validUntil: '2031-01-01' }),
    gone: [{ name: LINE, thereOn: '2030-01-01' }],
  },
  {
    what: 'a line that has ended',
    after: modelOf({}, { validUntil: '2020-01-01' }),
    gone: [{ name: LINE, thereOn: '2020-01-01' }],
  },
  {
    what: 'a card that is retired',
    after: modelOf({ lifecycle: 'retired' }),
    gone: [{ name: 'CRM', elementId: 'CRM' }],
  },
  { what: 'a line that ends later', after: modelOf({}, { validUntil: '2030-01-01' }), gone: [] },
])('$what is told as gone $gone.length times', ({ after, gone }) => {
  const selection = { ...EMPTY_SELECTION, elementIds: ['CRM'], connectionIds: ['line'] }
  expect(goneOnDay(selection, { before: modelOf(), after, day: '2026-11-08' }, DEFAULT_TRANSLATE)).toEqual(
    gone,
  )
})
