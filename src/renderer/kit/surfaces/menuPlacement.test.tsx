import { renderHook } from '@testing-library/react'
import { afterEach, expect, onTestFinished, test, vi } from 'vitest'

import { opensAbove, submenuSide } from './menuPlacement.ts'
import { useLastingAnchor } from './useLastingAnchor.ts'

afterEach(() => document.documentElement.removeAttribute('data-text-size'))

test.each([
  { rows: 3, anchor: { top: 800, bottom: 900 }, above: true },
  { rows: 2, anchor: { top: 800, bottom: 900 }, above: false },
  { rows: 40, anchor: { top: 450, bottom: 550 }, above: false },
  { rows: 40, anchor: undefined, above: false },
  { rows: 2, anchor: { top: 800, bottom: 900 }, textSize: '150', above: true },
])('$rows rows on $anchor open above: $above (text size $textSize)', ({ rows, anchor, textSize, above }) => {
  if (textSize) document.documentElement.dataset['textSize'] = textSize
  expect(opensAbove(anchor, rows, { top: 0, bottom: 1000 })).toBe(above)
})

test.each([
  { right: 560, side: 'right-start' },
  { right: 561, side: 'left-start' },
])('a submenu of a row that ends at $right opens at its $side', ({ right, side }) => {
  vi.stubGlobal('innerWidth', 800)
  expect(submenuSide({ right })).toBe(side)
})

test('what is open at a press stays where it is when that press goes', () => {
  const press = document.body.appendChild(document.createElement('button'))
  onTestFinished(() => press.remove())
  vi.spyOn(press, 'getBoundingClientRect').mockImplementation(
    () => new DOMRect(0, press.isConnected ? 300 : 0),
  )
  const { result } = renderHook(() => useLastingAnchor(press))
  const top = () => (result.current as Element).getBoundingClientRect().top
  expect(top()).toBe(300)
  press.remove()
  expect(top()).toBe(300)
})
