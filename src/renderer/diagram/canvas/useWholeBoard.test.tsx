/*
 * Checks that a large board joins a picture in portions and that an abandoned wait ends. The first
 * test records how many cards are visible in each render while `isAsked` goes on and off again;
 * the second calls `wholeBoard` on a bare element.
 */
import { renderHook, waitFor } from '@testing-library/react'
import { ReactFlowProvider } from '@xyflow/react'
import { expect, test } from 'vitest'

import type { BoardEdge, BoardNode } from '../items/boardItems.ts'
import { useWholeBoard, wholeBoard } from './useWholeBoard.ts'

const ids = Array.from({ length: 60 }, (_, i) => `app-${i}`)
const nodes = ids.map((id) => ({ id, position: { x: 0, y: 0 } })) as BoardNode[]
/**
 * The target is the last card, so this line stays hidden until the last portion has joined.
 */
const edges = [{ id: 'line', source: 'app-0', target: 'app-59' }] as BoardEdge[]

test('for a picture a large board is drawn a few cards at a time, until all are there with their lines', async () => {
  const drawn: number[] = []
  const { result, rerender } = renderHook(
    ({ isAsked }) => {
      const whole = useWholeBoard({ nodes, edges }, isAsked)
      drawn.push(whole.nodes.filter(({ hidden }) => !hidden).length)
      return whole
    },
    { wrapper: ReactFlowProvider, initialProps: { isAsked: false } },
  )
  expect(result.current).toMatchObject({ nodes, edges, isBegun: false, isWhole: false })

  rerender({ isAsked: true })
  await waitFor(() => expect(result.current.isWhole).toBe(true))
  expect(result.current).toMatchObject({ nodes, edges })
  // No card is in the page here, so all 60 begin hidden; the first portion shows 12, the next 24.
  expect(drawn.some((cards) => cards > 0 && cards < 30)).toBe(true)
  // The canvas draws the last cards only after it was handed them.
  expect(drawn.slice(-2)).toEqual([60, 60])

  rerender({ isAsked: false })
  expect(result.current).toMatchObject({ isBegun: false, isWhole: false })
})

test('a picture that nobody waits for any more does not wait for its board', async () => {
  const board = document.body.appendChild(document.createElement('div'))
  let isOvertaken = false
  const waiting = wholeBoard(board, () => isOvertaken)
  // `wholeBoard` asks this only after a paint, so a change made right after the call still ends
  // it.
  isOvertaken = true
  await expect(waiting).resolves.toBeUndefined()
  board.remove()
})
