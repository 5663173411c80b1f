import { render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { EMPTY_SELECTION, selectDomainGroup, selectElement } from '../edits/boardSelection.ts'
import { enterIsTheItems } from './keptKeys.ts'
import { keyboardIntent } from './keyboardIntent.ts'

const held = { elementIds: ['crm', 'billing'], connectionIds: ['line'], domainGroups: [] }

function drawBoard() {
  render(
    <div data-testid="board">
      <div className="react-flow__node" data-id="crm">
        <span>crm</span>
        <button type="button">Add a container</button>
      </div>
      <div className="react-flow__edge" data-id="line">
        line
      </div>
      <div data-group="sales">sales</div>
    </div>,
  )
}

test.each([
  { press: 'Enter on a card', at: 'crm', means: { kind: 'select', selection: selectElement('crm') } },
  {
    press: 'Shift and Space on a selected card',
    at: 'crm',
    key: ' ',
    shiftKey: true,
    means: { kind: 'select', selection: { ...held, elementIds: ['billing'] } },
  },
  {
    press: 'Enter on a group',
    at: 'sales',
    means: { kind: 'select', selection: selectDomainGroup('sales') },
  },
  { press: 'Enter on a button in a card', at: 'Add a container', means: undefined },
  {
    press: 'Enter on a card to which a line is drawn',
    at: 'crm',
    from: 'billing',
    means: { kind: 'connect', targetId: 'crm' },
  },
  { press: 'Enter on a line while another is drawn', at: 'line', from: 'billing', means: undefined },
])('$press means $means.kind', ({ at, key = 'Enter', shiftKey = false, from, means }) => {
  drawBoard()
  expect(keyboardIntent({ key, shiftKey, target: screen.getByText(at) }, held, from)).toEqual(means)
})

test('Enter on the selected card opens it, unless a line is being drawn', () => {
  drawBoard()
  const isCards = () => enterIsTheItems(screen.getByText('crm'), 'crm')
  expect(isCards()).toBe(false)
  screen.getByTestId('board').setAttribute('data-started', '')
  expect(isCards()).toBe(true)
  expect(enterIsTheItems(screen.getByTestId('board'), EMPTY_SELECTION.elementIds[0])).toBe(false)
})
