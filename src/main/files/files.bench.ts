import { mkdtemp, open, rm } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { join } from 'node:path'

import type { Measures } from '#test/drivers/measure.ts'

import { writeTogether } from './writeTogether.ts'

const FILES = Array.from({ length: 1000 }, (_, at) => ({
  path: `${at % 20}/${at}.json`,
  bytes: new TextEncoder().encode(`{ "number": ${at} }\n`.repeat(20)),
}))

/** A landing besides that keeps the old files until the last has landed, and looks where each path leads. */
export default async function files(): Promise<Measures> {
  const folder = await mkdtemp(join(tmpdir(), 'bench-'))
  const [ours, plain] = [join(folder, 'ours'), join(folder, 'plain')]
  await writeTogether(
    folder,
    FILES.flatMap(({ path, bytes }) => [`ours/${path}`, `plain/${path}`].map((at) => ({ path: at, bytes }))),
    [],
  )
  return {
    rows: [
      {
        what: 'landing 1,000 small files together',
        ours: () => writeTogether(ours, FILES, []),
        async plain() {
          for (const { path, bytes } of FILES) {
            const file = await open(join(plain, path), 'w')
            await file.writeFile(bytes)
            await file.sync()
            await file.close()
          }
        },
      },
    ],
    close: () => rm(folder, { recursive: true, force: true }),
  }
}
