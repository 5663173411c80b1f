import { fireEvent, render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import { readPaletteDrop } from '../canvas/paletteDrops.ts'
import { allowedKindsOn } from './allowedKindsOn.ts'
import { ElementPalette } from './ElementPalette.tsx'
import type { PaletteKey } from './paletteLabel.ts'

const ignore = () => {}
const names = () => screen.queryAllByRole('button').map((button) => button.textContent)

test.each<{ kinds: PaletteKey[]; entries: string[] }>([
  { kinds: [], entries: ['Existing'] },
  { kinds: ['application'], entries: ['Application', 'Existing'] },
  {
    kinds: ['component', 'actor', 'domainGroup'],
    entries: ['Container', 'Existing', 'Actor', 'Domain group'],
  },
])('the rail offers $entries', ({ kinds, entries }) => {
  const { rerender } = render(<ElementPalette kinds={kinds} onPress={ignore} onAddExisting={ignore} />)
  expect(names()).toEqual(entries)
  rerender(<ElementPalette kinds={kinds} onPress={ignore} />)
  expect(names()).toEqual(entries.filter((name) => name !== 'Existing'))
})

test('a kind is pressed, or dragged onto a board, which reads what it is', async () => {
  const onPress = vi.fn<(key: PaletteKey) => void>()
  render(<ElementPalette kinds={['application']} onPress={onPress} />)
  const entry = screen.getByRole('button', { name: 'Add: Application' })
  await userEvent.click(entry)
  expect(onPress.mock.calls).toEqual([['application']])

  const carried: string[] = []
  fireEvent.dragStart(entry, {
    dataTransfer: { setData: (...written: string[]) => carried.push(...written) },
  })
  expect(carried).toEqual(['application/x-brackwyn-element-kind', '{"kind":"application"}'])
  const board = { kind: 'layer7' } as const
  expect(readPaletteDrop(carried[1]!, board, allowedKindsOn(board))).toMatchObject({ kind: 'application' })
})
