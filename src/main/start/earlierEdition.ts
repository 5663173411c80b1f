import { existsSync } from 'node:fs'
import { cp, mkdir, readdir, rename, rm, writeFile } from 'node:fs/promises'
import { join } from 'node:path'

export const EARLIER_USER_DATA_NAME = 'Brackwyn Architecture Management Tool, Vantel Edition'

const MARKER = 'migrated-from-vantel-edition.txt'
/** Both editions may have written files in it, so it is carried file by file. */
const SHARED_FOLDER = 'hosted'
const HALF_CARRIED = '.carrying'

/** Locks and caches of the running engine: worthless in another folder, or harmful. */
const LEFT_BEHIND =
  /^(Singleton.*|lockfile|LOCK|Cache|Code Cache|GPUCache|DawnCache|DawnGraphiteCache|DawnWebGPUCache|GrShaderCache|ShaderCache|Crashpad)$/

export type Carried =
  | { readonly outcome: 'nothing to carry' | 'already carried' }
  | { readonly outcome: 'carried'; readonly entries: readonly string[] }
  | { readonly outcome: 'failed'; readonly cause: unknown }

/**
 * Copies an earlier edition's user data into this one's, once. Nothing that is here is replaced, and the source stays
 * as it is. After a failure the next start goes on where this one stopped.
 */
export async function carryEarlierEdition(source: string, target: string, now: Date): Promise<Carried> {
  if (!existsSync(source)) return { outcome: 'nothing to carry' }
  if (existsSync(join(target, MARKER))) return { outcome: 'already carried' }
  try {
    await mkdir(target, { recursive: true })
    const entries = await missingEntries(source, target)
    for (const entry of entries) await carry(join(source, entry), join(target, entry))
    await writeFile(join(target, MARKER), markerText(source, now), { mode: 0o600 })
    return { outcome: 'carried', entries }
  } catch (cause) {
    return { outcome: 'failed', cause }
  }
}

async function missingEntries(source: string, target: string): Promise<readonly string[]> {
  const top = await missingIn(source, target)
  if (top.includes(SHARED_FOLDER) || !existsSync(join(source, SHARED_FOLDER))) return top
  const shared = await missingIn(join(source, SHARED_FOLDER), join(target, SHARED_FOLDER))
  return [...top, ...shared.map((name) => join(SHARED_FOLDER, name))]
}

async function missingIn(source: string, target: string): Promise<readonly string[]> {
  const here = await readdir(target)
  for (const name of here.filter((each) => each.endsWith(HALF_CARRIED)))
    await rm(join(target, name), { recursive: true, force: true })
  const there = await readdir(source)
  return there.filter((name) => name !== MARKER && !LEFT_BEHIND.test(name) && !here.includes(name))
}

/** Under its own name an entry is always whole, so that one cut short is not taken for carried. */
async function carry(from: string, to: string) {
  await cp(from, to + HALF_CARRIED, { recursive: true, preserveTimestamps: true, verbatimSymlinks: true })
  await rename(to + HALF_CARRIED, to)
}

function markerText(source: string, now: Date): string {
  return [
    `The Vantel Edition's folder was carried into this one on ${now.toISOString()}.`,
    "Nothing that was already here was overwritten, and the Vantel Edition's folder was left where it is:",
    source,
    'Delete this file to carry it again at the next start.',
    '',
  ].join('\n')
}
