import { fireEvent, render, screen } from '@testing-library/react'
import { type ComponentProps, useState } from 'react'
import { expect, test } from 'vitest'

import { SeamResizer } from './SeamResizer.tsx'

type Given = Partial<ComponentProps<typeof SeamResizer>>

/** A seam that its screen keeps at the size it reports; answers all that it reported. */
function seam(given: Given = {}) {
  const reported: number[] = []
  function Screen() {
    const [value, setValue] = useState(given.value ?? 300)
    return (
      <SeamResizer
        orientation="vertical"
        region="after"
        min={260}
        defaultValue={320}
        label="Width"
        {...given}
        value={value}
        onChange={(next) => {
          reported.push(next)
          setValue(next)
        }}
      />
    )
  }
  render(<Screen />)
  return { reported, separator: screen.getByRole('separator') }
}

test.each<{ given: Given; key: string; shiftKey?: true; reports: number[] }>([
  { given: {}, key: 'ArrowLeft', reports: [308] },
  { given: {}, key: 'ArrowRight', shiftKey: true, reports: [268] },
  { given: { value: 262 }, key: 'ArrowRight', reports: [260] },
  { given: { region: 'before', max: 304 }, key: 'ArrowRight', reports: [304] },
  { given: { orientation: 'horizontal' }, key: 'ArrowUp', reports: [308] },
  { given: { orientation: 'horizontal', region: 'before' }, key: 'ArrowUp', reports: [292] },
  { given: { defaultValue: 100 }, key: 'Home', reports: [100] },
  { given: {}, key: 'ArrowUp', reports: [] },
])('$key at a seam $given reports $reports, and goes no further', ({ given, key, shiftKey, reports }) => {
  const { reported, separator } = seam(given)
  const passedOn = fireEvent.keyDown(separator, { key, shiftKey })
  expect(reported).toEqual(reports)
  expect(passedOn).toBe(reports.length === 0)
})

test('a drag sizes from where it began, in whole pixels, without end where there is no bound', () => {
  const { reported, separator } = seam()
  const point = (clientX: number, button = 0) => ({ clientX, button, pointerId: 1 })

  fireEvent.pointerDown(separator, point(500, 2))
  fireEvent.pointerMove(separator, point(400))
  fireEvent.pointerDown(separator, point(500))
  for (const at of [489.6, -4000, 9000]) fireEvent.pointerMove(separator, point(at))
  expect(reported).toEqual([310, 4800, 260])
  expect(separator.hasAttribute('aria-valuemax')).toBe(false)

  fireEvent.keyDown(window, { key: 'Escape' })
  fireEvent.pointerMove(separator, point(400))
  expect(reported.at(-1)).toBe(300)
  fireEvent.doubleClick(separator)
  expect(reported.at(-1)).toBe(320)
})
