import { expect, test, vi } from 'vitest'

import { interchangeLoaded } from './loadInterchange.ts'

const codec = { open: (text: string) => `opened ${text}`, bringIn() {}, carryOut() {}, check() {} }

test('the codec loads once for uses that come together, and again after it could not be loaded', async () => {
  const load = vi.fn(async () => codec)
  load.mockRejectedValueOnce(new Error('offline'))
  const interchange = interchangeLoaded(load)

  const together = await Promise.allSettled([interchange.open('a'), interchange.open('b')])
  expect(together).toMatchObject([
    { status: 'rejected', reason: { key: 'shell.workingFilePartMissing' } },
    { status: 'rejected' },
  ])
  expect(load).toHaveBeenCalledTimes(1)

  interchange.preload()
  expect(await interchange.open('c')).toBe('opened c')
  expect(load).toHaveBeenCalledTimes(2)
})
