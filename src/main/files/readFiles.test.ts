/*
 * Checks that `fingerprintOf` hashes a large file in pieces, by sampling the process's buffer
 * memory while it runs.
 */
import { truncate } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, test } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { fingerprintOf } from './readFiles.ts'

const MEGABYTE = 1024 * 1024

test('a large file is told by its content without being held in memory', async () => {
  const path = join(await temporaryFolder({ 'film.mp4': '' }), 'film.mp4')
  // Lengthening a file this way fills it with zero bytes, so the test itself never holds the
  // content.
  await truncate(path, 128 * MEGABYTE)
  const before = process.memoryUsage().arrayBuffers
  let most = 0
  const sampling = setInterval(() => (most = Math.max(most, process.memoryUsage().arrayBuffers - before)), 1)
  const print = await fingerprintOf(path)
  clearInterval(sampling)
  expect(print).toMatchObject({
    size: 128 * MEGABYTE,
    sha256: '254bcc3fc4f27172636df4bf32de9f107f620d559b20d760197e452b97453917',
  })
  // Reading the file whole would take a buffer of 128 MB; the margin leaves room for pieces not
  // yet collected.
  expect(most).toBeLessThan(100 * MEGABYTE)
})
