import { expect, test, vi } from 'vitest'

import { WORKING_FILE_INTERCHANGE } from '#renderer/storage/workingFile/workingFileInterchange.ts'

import { interchangeLoaded } from './loadInterchange.ts'

test('the codec loads once for uses that come together, and again after it could not be loaded', async () => {
  const load = vi.fn(async () => WORKING_FILE_INTERCHANGE)
  load.mockRejectedValueOnce(new Error('offline'))
  const interchange = interchangeLoaded(load)
  const bytes = new Uint8Array()

  const together = await Promise.allSettled([interchange.open(bytes, ''), interchange.isSealed(bytes)])
  expect(together).toMatchObject([
    { status: 'rejected', reason: { key: 'shell.workingFilePartMissing' } },
    { status: 'rejected' },
  ])
  expect(load).toHaveBeenCalledTimes(1)

  interchange.preload()
  await expect(interchange.open(bytes, '')).resolves.toEqual({ refused: 'shell.unknownFile' })
  expect(load).toHaveBeenCalledTimes(2)
})
