import { expect, test, vi } from 'vitest'

import { hostWindow } from '#test/drivers/hostWindow.ts'

import { watchForCrashes } from './crashWatch.ts'

test.each([
  { choice: 'Reload', reloads: 1, closes: 0 },
  { choice: 'Close', reloads: 0, closes: 1 },
])('after a crash the person may choose $choice', async ({ choice, reloads, closes }) => {
  const reload = vi.fn<() => Promise<void>>().mockResolvedValue()
  const window = hostWindow({ reload })
  const closed = vi.fn<() => void>()
  window.on('closed', closed)
  const lines: string[] = []
  watchForCrashes(window, (_, line) => lines.push(line), '/logs/today.log')

  window.emit('console', { level: 'error', text: 'out of memory', source: '', line: 0 })
  window.emit('crashed', { reason: 'crashed', exitCode: 139 })
  const [box] = window.boxes
  expect(box?.detail).toBe('Reason: crashed (exit code 139).\nDiagnostics: /logs/today.log')
  expect(lines.at(-1)).toMatch(/crashed.*139.*out of memory/)

  box?.answer(box.buttons.indexOf(choice))
  await Promise.resolve()
  await Promise.resolve()
  expect(reload).toHaveBeenCalledTimes(reloads)
  expect(closed).toHaveBeenCalledTimes(closes)
})
