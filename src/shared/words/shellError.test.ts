import { expect, test } from 'vitest'

import { reasonIn, reasonOf } from './reasonOf.ts'
import { ShellError } from './shellError.ts'
import { translator } from './translate.ts'

test.each([
  { cause: new Error('no route'), reason: 'no route' },
  { cause: { message: 'from elsewhere' }, reason: 'from elsewhere' },
  { cause: { message: 7 }, reason: '[object Object]' },
  { cause: 'program aborted', reason: 'program aborted' },
  { cause: undefined, reason: 'undefined' },
])('anything thrown has a reason: $reason', ({ cause, reason }) => {
  expect(reasonOf(cause)).toBe(reason)
})

test('a failure that carries a text key is said in the person’s language', () => {
  const failure = new ShellError('shell.gitRefused', { reason: 'core.fsmonitor' })
  expect([failure.name, failure.message]).toEqual(['ShellError', 'shell.gitRefused'])
  expect(reasonIn(failure, translator('en'))).toBe('git was not run in this folder: core.fsmonitor')
  expect(reasonIn(new Error('plain'), translator('en'))).toBe('plain')
  const notLoaded = new TypeError('Failed to fetch dynamically imported module: https://a.example/part-1f.js')
  expect(reasonIn(notLoaded, translator('en'))).toBe('This could not be loaded.')
})
