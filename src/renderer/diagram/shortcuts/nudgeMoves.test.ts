import { expect, test } from 'vitest'

import { element, landscape } from '#test/drivers/openBoard.ts'

import { selectElement } from '../edits/boardSelection.ts'
import { nudgeMoves } from './nudgeMoves.ts'

const elements = [
  element('crm', 'application'),
  element('web', 'component', { parentId: 'crm' }),
  element('bank', 'application'),
]
const board = landscape('inside', {
  members: elements.map(({ id }) => ({ id })),
  geometry: { nodes: elements.map(({ id }) => ({ id, x: 100, y: 100 })) },
})

test.each([
  { kind: 'container', moves: ['crm', 'web'] },
  { kind: 'layer7', moves: ['crm'] },
] as const)('an arrow key moves $moves on a $kind board', ({ kind, moves }) => {
  const moved = nudgeMoves(
    elements,
    { ...board, kind, applicationElementId: 'crm' },
    selectElement('crm'),
    26,
    0,
  )
  expect(moved).toEqual(moves.map((id) => ({ id, x: 126, y: 100 })))
})
