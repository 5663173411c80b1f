/*
 * Checks that a window which is to stay is never detached from while its page hangs. The first
 * ping goes unanswered, the second succeeds, and that ends the watch.
 */
import { expect, test, vi } from 'vitest'

import type { NewPage } from './engine.ts'
import { watchForHanging } from './hangWatch.ts'

test('the engine can close no window that is held while its page hangs', async () => {
  const letGo = vi.fn<(method: string) => void>()
  const page = { pipe: { browser: { tell: letGo } }, session: { id: 'page' } } as unknown as NewPage
  const hangsOnce = vi
    .fn<() => Promise<unknown>>()
    .mockReturnValueOnce(new Promise(() => {}))
    .mockResolvedValue(1)
  let isOver = false
  await watchForHanging({
    patience: 1,
    isGone: () => isOver,
    hasCrashed: () => false,
    ping: hangsOnce,
    page: () => page,
    hangs: () => true,
    // Ends the loop, as isGone reads this variable; otherwise watchForHanging would never return.
    answersStill: () => (isOver = true),
    answers: async () => {},
  })
  expect(letGo).not.toHaveBeenCalled()
})
