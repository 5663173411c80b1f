import { mkdir, readFile, rename, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

/**
 * Offers that the engine lays over a page, and that no flag turns off in all its versions. One keeps a typed password
 * where it can be read, the other sends the page away to be translated.
 */
const REFUSED = { credentials_enable_service: false, translate: { enabled: false } }

/** Has the engine that starts next over this folder offer neither. Its other preferences stay. */
export async function refuseOffers(folder: string): Promise<void> {
  const profile = join(folder, 'Default')
  const file = join(profile, 'Preferences')
  const next = join(profile, 'Preferences.next')
  await mkdir(profile, { recursive: true, mode: 0o700 })
  await writeFile(next, JSON.stringify({ ...(await keptIn(file)), ...REFUSED }), { mode: 0o600 })
  await rename(next, file)
}

/** None on the first start. The engine itself begins anew where they do not read. */
async function keptIn(file: string): Promise<object> {
  try {
    return JSON.parse(await readFile(file, 'utf8')) as object
  } catch {
    return {}
  }
}
