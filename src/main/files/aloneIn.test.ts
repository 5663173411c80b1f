import { createHash } from 'node:crypto'
import { mkdir, rm, utimes } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { aloneIn } from './aloneIn.ts'

test.each([
  { dated: 'long ago', at: 0 },
  { dated: 'in the future', at: 4e9 },
])(
  'what another user of the machine has left there, $dated, keeps nobody from their work',
  async ({ at }) => {
    const root = '/work of Ada'
    const name = createHash('sha256').update(root).digest('hex').slice(0, 16)
    // A folder can be removed as little as the file of another user.
    const lock = join(tmpdir(), `tolmar-${name}.lock`)
    await mkdir(lock)
    onTestFinished(() => rm(lock, { recursive: true }))
    await utimes(lock, at, at)
    const began = Date.now()
    await expect(aloneIn(root, async () => 'saved')).resolves.toBe('saved')
    expect(Date.now() - began).toBeLessThan(10_000)
  },
)

test('where the machine has no room for a lock, work does not wait for one', async () => {
  vi.stubEnv('TMPDIR', '/nowhere')
  onTestFinished(() => void vi.unstubAllEnvs())
  const began = Date.now()
  await expect(aloneIn('/work', async () => 'saved')).resolves.toBe('saved')
  expect(Date.now() - began).toBeLessThan(5000)
})
