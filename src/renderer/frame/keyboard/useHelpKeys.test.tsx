import { fireEvent, render, screen } from '@testing-library/react'
import { expect, test } from 'vitest'

import { commandBus } from '#renderer/shell/commands/useHostCommands.ts'
import type { AppCommand } from '#shared/appCommands/appCommand.ts'

import { helpPlaceOf, useHelpKeys } from './useHelpKeys.ts'

const HERE = { type: 'manual', section: 'board' }
const SHEET = { type: 'shortcuts' }

test.each([
  { key: 'F1', at: 'the view', sends: HERE },
  { key: 'F1', at: 'the view', hostMenu: true, sends: undefined },
  { key: '?', at: 'the view', hostMenu: true, sends: SHEET },
  { key: '?', at: 'the view', framed: false, sends: { type: 'manual', section: 'frame.shortcutsSheet' } },
  { key: '?', at: 'a name', sends: undefined },
  { key: '?', at: 'an empty search', sends: SHEET },
])('$key in $at sends $sends', ({ key, at, framed = true, hostMenu = false, sends }) => {
  const heard: AppCommand[] = []
  const bus = commandBus()
  bus.on((command) => heard.push(command))
  function Page() {
    useHelpKeys({ ...bus, framed, hostMenu, place: () => 'board' })
    return (
      <>
        <button aria-label="the view" />
        <input aria-label="a name" />
        <input type="search" aria-label="an empty search" />
      </>
    )
  }
  render(<Page />)
  fireEvent.keyDown(screen.getByLabelText(at), { key, shiftKey: key === '?' })
  expect(heard.at(-1)).toEqual(sends)
})

test.each([
  { of: 'no place yet', place: undefined, section: 'start' },
  { of: 'a home', place: { scope: '', page: 'home' }, section: 'home.read' },
  { of: 'a tab', place: { scope: '', page: 'checks', tab: 'accepted' }, section: 'checks.accepted' },
  { of: 'a panel', place: { scope: '', page: 'checks', panel: 'work' as const }, section: 'work' },
])('the help of $of is at $section', ({ place, section }) => {
  expect(helpPlaceOf(place)).toBe(section)
})
