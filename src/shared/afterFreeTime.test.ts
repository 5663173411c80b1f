import { expect, test, vi } from 'vitest'

import { afterFreeTime } from './afterFreeTime.ts'

test('the time in which a page can do nothing else is not counted', async () => {
  const act = vi.fn<() => void>()
  afterFreeTime(500, act)
  for (const end = performance.now() + 600; performance.now() < end;);
  await new Promise((resolve) => setTimeout(resolve))
  expect(act).not.toHaveBeenCalled()
  await vi.waitFor(() => expect(act).toHaveBeenCalledOnce())
})
