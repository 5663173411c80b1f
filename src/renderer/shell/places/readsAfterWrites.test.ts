/*
 * Sets the wrapper over a repository whose writes stay open until the test settles them by hand,
 * and logs which reads get through to it and in what order.
 */
import { expect, test } from 'vitest'

import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'

import { readsAfterWrites } from './readsAfterWrites.ts'

test('a scope is read once every write of it has been answered, a refused one too', async () => {
  const answers: ((refused?: Error) => void)[] = []
  const reads: string[] = []
  const scopes = readsAfterWrites({
    id: 'slow',
    apply: () =>
      new Promise((resolve, reject) => {
        answers.push((refused) => (refused ? reject(refused) : resolve({ revisions: [] })))
      }),
    state(scope: string) {
      reads.push(scope)
      return Promise.resolve(undefined)
    },
  } as unknown as ScopeRepository)
  const write = () => scopes.apply([{ scope: 'a', steps: [] }]).catch(() => undefined)

  void write()
  const read = scopes.state('a')
  void write()
  await scopes.state('b')
  expect(scopes.id).toBe('slow')

  // The first write is refused while the second is still open, so after a full timer turn the log
  // may hold the read of b, which had no writes, but not yet that of a.
  answers[0]?.(new Error('full'))
  await new Promise((resolve) => setTimeout(resolve))
  expect(reads).toEqual(['b'])
  answers[1]?.()
  await read
  expect(reads).toEqual(['b', 'a'])
})
