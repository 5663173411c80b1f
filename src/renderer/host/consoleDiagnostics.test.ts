/*
 * Follows one report through both of its ways out: the kept entries, formatted as text, and the
 * console line. A fixed clock makes the expected line exact, and the console methods are mocked so
 * that their arguments can be read or a failure forced.
 */
import { expect, test, vi } from 'vitest'

import { ConsoleDiagnostics } from './consoleDiagnostics.ts'
import { formatDiagnostics } from './diagnosticLines.ts'

const AT = '2026-03-02T09:15:00.000Z'
const LINE = `${AT} WARN source: the recent places could not be read`

test.each([
  { cause: undefined, line: LINE },
  { cause: new TypeError('offline'), line: `${LINE} — TypeError: offline` },
  { cause: { message: 'busy' }, line: `${LINE} — busy` },
  { cause: 503, line: `${LINE} — 503` },
])('a report with the cause $cause is kept and printed as one line', ({ cause, line }) => {
  const warn = vi.spyOn(console, 'warn').mockReturnValue()
  const diagnostics = new ConsoleDiagnostics(undefined, () => AT)
  diagnostics.report({
    level: 'warn',
    where: 'source',
    message: 'the recent places could not be read',
    cause,
  })
  expect(formatDiagnostics(diagnostics.recent())).toBe(line)
  // The console gets the cause itself beside the text, and an empty string when it is undefined.
  expect(warn).toHaveBeenCalledWith(`[tolmar] ${line}`, cause ?? '')
})

test('the oldest reports go first, and a console that fails is no trouble', () => {
  vi.spyOn(console, 'info').mockImplementation(() => {
    throw new Error('gone')
  })
  // With room for two, 'three' pushes out 'one'. Entries are kept before the console is called, so
  // its throw loses none.
  const diagnostics = new ConsoleDiagnostics(2)
  for (const message of ['one', 'two', 'three']) diagnostics.report({ level: 'info', where: 'boot', message })
  expect(diagnostics.recent().map(({ message }) => message)).toEqual(['two', 'three'])
  expect(formatDiagnostics([])).toBe('No diagnostics recorded.')
})
