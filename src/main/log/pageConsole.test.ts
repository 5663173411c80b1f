/*
 * Drives relayConsole with console and page events emitted on a test window, and collects what
 * reaches the log as plain strings. The order of steps matters, because takeLastError hands an
 * error out once and a page event clears it.
 */
import { expect, test } from 'vitest'

import type { ConsoleLine } from '#desktop/runtime.ts'
import { hostWindow } from '#test/drivers/hostWindow.ts'

import { relayConsole } from './pageConsole.ts'

test('warnings, errors and reports of a page are logged, its chatter is not', () => {
  const window = hostWindow()
  const lines: string[] = []
  const { takeLastError } = relayConsole(window, (where, message) => lines.push(`${where} ${message}`))
  const print = (level: ConsoleLine['level'], text: string) =>
    window.emit('console', { level, text, source: 'app://local/app.js', line: 1 })

  print('info', 'chatter')
  print('info', '[tolmar] 2026-03-02 INFO source: opened')
  print('warning', 'slow')
  print('error', 'x is not a function')
  expect(lines).toEqual([
    'renderer[info] [tolmar] 2026-03-02 INFO source: opened',
    'renderer[warning] slow',
    'renderer[error] x is not a function',
  ])
  expect([takeLastError(), takeLastError()]).toEqual(['x is not a function', undefined])

  // This error is not taken before the page event, so only that event can have cleared it.
  print('error', 'of the page before')
  window.emit('page', 'app://local/')
  expect(takeLastError()).toBeUndefined()
})
