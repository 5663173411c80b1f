import { expect, test } from 'vitest'

import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import { DEFAULT_TRANSLATE } from '#shared/words/translate.ts'
import { element, flow, landscape } from '#test/drivers/openBoard.ts'

import { boardNews } from './boardNews.ts'

const elements = ['Billing', 'Ledger', 'Portal'].map((id) => element(id, 'application'))
const board = (cards: readonly string[], lines: StoredModel['relations'] = [], x = 0): StoredModel => ({
  name: 'Sales',
  elements,
  relations: lines,
  diagrams: [
    landscape('main', {
      members: cards.map((id) => ({ id })),
      geometry: { nodes: cards.map((id) => ({ id, x, y: 0 })) },
    }),
  ],
})
const line = flow('line', 'Billing', 'Ledger')

test.each([
  {
    what: 'cards drawn',
    from: board(['Billing']),
    to: board(['Billing', 'Ledger', 'Portal']),
    says: 'Now on the board: Ledger and Portal.',
  },
  {
    what: 'a card deleted with its line',
    from: board(['Billing', 'Ledger'], [line]),
    to: board(['Billing']),
    says: 'No longer on the board: Ledger.',
  },
  {
    what: 'a line drawn',
    from: board(['Billing', 'Ledger']),
    to: board(['Billing', 'Ledger'], [line]),
    says: 'Now on the board: Line from Billing to Ledger.',
  },
  { what: 'a card moved', from: board(['Billing']), to: board(['Billing'], [], 90), says: '' },
])('$what: “$says”', ({ from, to, says }) => {
  expect(boardNews(from, to, 'main', DEFAULT_TRANSLATE)).toBe(says)
})
