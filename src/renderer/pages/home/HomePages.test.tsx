import { render, screen } from '@testing-library/react'
import { userEvent } from '@testing-library/user-event'
import { expect, test, vi } from 'vitest'

import type { SourcePage } from '#renderer/shell/sources/sourceScreens.ts'
import { AppAround } from '#test/drivers/frameDriver.tsx'

import { HomePages } from './HomePages.tsx'

const Lessons: SourcePage['Page'] = ({ own, onClose }) => <button onClick={onClose}>{String(own)}</button>

test.each([
  { up: 'lessons', shows: true },
  { up: 'home', shows: false },
])('a page that the open source brought stands over “$up”: $shows', async ({ up, shows }) => {
  const close = vi.fn<() => void>()
  const kind = { pages: [{ page: 'lessons', tabs: [], Page: Lessons }] }
  render(
    <AppAround
      options={{ frame: { place: { scope: '', page: up } }, props: { kind, own: 'Mine' }, moves: { close } }}
    >
      <HomePages />
    </AppAround>,
  )
  const page = screen.queryByRole('button', { name: 'Mine' })
  if (page) await userEvent.click(page)
  expect(close).toHaveBeenCalledTimes(shows ? 1 : 0)
})
