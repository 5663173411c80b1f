/*
 * Checks which logo an icon key leads to, what the grid offers during a search, and that the
 * picker answers before it closes. The cases share LIBRARY, which WithLibrary puts around whatever
 * is rendered.
 */
import { render, renderHook, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import type { ReactNode } from 'react'
import { expect, test, vi } from 'vitest'

import { LogoGrid } from './LogoGrid.tsx'
import { useResolvedLogo } from './logoLibrary.ts'
import { LogoLibraryProvider } from './LogoLibraryProvider.tsx'
import { LogoPickerPopover } from './LogoPickerPopover.tsx'

const PICTURE = 'data:image/png;base64,AA'
/**
 * Mixes entries that must resolve with ones that must not: one shares its key with a built-in
 * mark, one has no prefix, and two have a url that is no embedded picture.
 */
const LIBRARY = [
  { key: 'lib:harbour', label: 'Harbour', url: PICTURE },
  { key: 'cache', label: 'Own cache', url: PICTURE },
  { key: 'plain', label: 'Plain', url: PICTURE },
  { key: 'lib:far', label: 'Far', url: 'https://elsewhere.example/a.png' },
  { key: 'lib:page', label: 'Page', url: 'data:text/html,<script>' },
]

function WithLibrary({ children }: { children: ReactNode }) {
  return <LogoLibraryProvider library={LIBRARY}>{children}</LogoLibraryProvider>
}

// The labels tell the sources apart: cache must give the built-in Cache, not the library's Own
// cache.
test.each([
  { key: 'lib:harbour', shows: 'Harbour' },
  { key: 'cache', shows: 'Cache' },
  { key: 'plain', shows: 'Plain' },
  { key: 'lib:gone', shows: undefined },
  { key: 'lib:far', shows: undefined },
  { key: 'lib:page', shows: undefined },
  { key: undefined, shows: undefined },
])('the icon key $key shows $shows', ({ key, shows }) => {
  const { result } = renderHook(() => useResolvedLogo(key), { wrapper: WithLibrary })
  expect(result.current?.entry.label).toBe(shows)
})

test('a search that finds nothing still offers no logo and one of one’s own', async () => {
  const onRequestUpload = vi.fn<() => void>()
  render(<LogoGrid value="cache" onChange={() => {}} onRequestUpload={onRequestUpload} />, {
    wrapper: WithLibrary,
  })
  const tiles = () => screen.getAllByRole('button').map((tile) => tile.getAttribute('aria-label'))
  expect(tiles()).toEqual(expect.arrayContaining(['No logo', 'Cache', 'Harbour', 'Add a logo…']))
  expect(screen.getByRole('button', { pressed: true }).title).toBe('Cache')

  // The spaces around the word check that the message quotes the query trimmed.
  await userEvent.type(screen.getByRole('textbox'), ' qqq ')
  expect(tiles()).toEqual(['No logo', 'Add a logo…'])
  expect(screen.getByText('No logo matches “qqq”.')).toBeTruthy()
  await userEvent.click(screen.getByRole('button', { name: 'Add a logo…' }))
  expect(onRequestUpload).toHaveBeenCalledTimes(1)
})

test.each([
  { name: 'Harbour', key: 'lib:harbour' },
  { name: 'No logo', key: undefined },
])('picking “$name” answers its key, then closes', async ({ name, key }) => {
  // Picks and the closing land in one list, so their order is checked too.
  const told: unknown[] = []
  render(
    <LogoPickerPopover
      anchorPosition={{ x: 1, y: 1 }}
      value="cache"
      onChange={(picked) => told.push(picked)}
      onClose={() => told.push('closed')}
    />,
    { wrapper: WithLibrary },
  )
  // Nothing is clicked first, so this works only if the search has the focus from the start. It
  // also shows that No logo can still be picked while a search is on.
  await userEvent.keyboard('harbour')
  expect(screen.queryByRole('button', { name: 'Cache' })).toBeNull()
  await userEvent.click(screen.getByRole('button', { name }))
  expect(told).toEqual([key, 'closed'])
})
