import { act, render, renderHook } from '@testing-library/react'
import { expect, test, vi } from 'vitest'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { BoardFocusSheet } from './BoardFocusSheet.tsx'
import { focusOf } from './focusOf.ts'
import { foundSheet } from './focusSheet.ts'
import { boardFocus, useBoardFocusing } from './useBoardFocus.ts'

const line = (id: string, source: string, target: string) => ({ id, source, target }) as BoardEdge
const edges = [line('1', 'crm', 'billing'), line('2', 'billing', 'ledger')]
const card = (id: string) => ({ id }) as BoardNode
const NONE = new Set<string>()

test.each([
  { picked: 'nothing', cards: [], lines: [], focus: null },
  { picked: 'a card', cards: ['crm'], lines: [], focus: [['crm', 'billing'], ['1']] },
  { picked: 'a line', cards: [], lines: ['2'], focus: [['billing', 'ledger'], ['2']] },
])('$picked is in focus with all that touches it', ({ cards, lines, focus }) => {
  const found = focusOf(cards, lines, edges)
  expect(found && [[...found.nodes], [...found.lines]]).toEqual(focus)
})

test('a card takes the focus when the pointer has been moved on it a moment, unless something is selected', () => {
  vi.useFakeTimers()
  const { result, rerender } = renderHook(({ cards }) => useBoardFocusing(cards, NONE, edges), {
    initialProps: { cards: NONE },
  })
  const inFocus = () => [...(result.current.focus.get()?.nodes ?? [])]
  const rest = (milliseconds: number) =>
    act(() => {
      vi.advanceTimersByTime(milliseconds)
    })

  const move = (movementX: number) => {
    result.current.onNodeMouseMove({ movementX, movementY: 0 }, card('ledger'))
  }
  move(0)
  rest(120)
  expect(inFocus()).toEqual([])
  move(3)
  rest(100)
  move(3)
  expect(inFocus()).toEqual([])
  rest(20)
  expect(inFocus()).toEqual(['ledger', 'billing'])

  rerender({ cards: new Set(['crm']) })
  expect(inFocus()).toEqual(['crm', 'billing'])
  rerender({ cards: NONE })
  result.current.onNodeMouseLeave()
  rest(120)
  expect(inFocus()).toEqual([])
})

test('the sheet dims every card but those in focus', () => {
  const focus = boardFocus()
  focus.set({ nodes: new Set(['crm']), lines: NONE })
  const { container } = render(
    <div className="bk-board">
      {['crm', 'billing'].map((id) => (
        <div key={id} className="react-flow__node" data-id={id}>
          <div className="kit-card" />
        </div>
      ))}
      <BoardFocusSheet focus={focus} />
    </div>,
  )
  const [selector = ''] = (container.querySelector('style')?.textContent ?? '').split(' { color')
  const dimmed = [...container.querySelectorAll(selector)]
  expect(dimmed.map((each) => each.parentElement?.dataset.id)).toEqual(['billing'])
})

test('an id cannot end the text that it stands in', () => {
  const sheet = foundSheet({ ids: ['"] {}\n* { display: none }'] })
  for (const rule of sheet.split('\n')) {
    expect(rule).toMatch(/^\.bk-board/)
    expect(rule.replaceAll(/\\./g, '').split('"')).toHaveLength(3)
  }
})
