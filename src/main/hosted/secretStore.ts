import { rm } from 'node:fs/promises'
import { join } from 'node:path'

import type { Secrets } from '#desktop/secrets.ts'
import { recordOf } from '#shared/files/jsonRecord.ts'

import { readJson } from '../files/json.ts'

/** Secrets in the system's own store, where those that an earlier version kept in a file go on first use. */
export function secretStore(userData: string, secrets: Secrets): Secrets {
  let moved: Promise<void> | undefined
  const ready = () => (moved ??= moveFrom(join(userData, 'secrets.json'), secrets))
  return {
    read: (name) => ready().then(() => secrets.read(name)),
    write: (name, value) => ready().then(() => secrets.write(name, value)),
    remove: (name) => ready().then(() => secrets.remove(name)),
  }
}

async function moveFrom(file: string, secrets: Secrets) {
  for (const [name, value] of Object.entries(recordOf(await readJson(file)))) {
    if (typeof value === 'string' && (await secrets.read(name)) === undefined)
      await secrets.write(name, value)
  }
  await rm(file, { force: true }).catch(() => {})
}
