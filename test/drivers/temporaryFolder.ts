import { mkdir, mkdtemp, readdir, readFile, realpath, rm, writeFile } from 'node:fs/promises'
import { tmpdir } from 'node:os'
import { dirname, join, relative } from 'node:path'

import { onTestFinished } from 'vitest'

/** A real folder that holds these files for as long as one test runs. */
export async function temporaryFolder(files: Readonly<Record<string, string>> = {}): Promise<string> {
  const folder = await realpath(await mkdtemp(join(tmpdir(), 'workbench-')))
  // An engine that was just stopped may still be putting its last files there.
  onTestFinished(() => rm(folder, { recursive: true, force: true, maxRetries: 20 }))
  for (const [path, text] of Object.entries(files)) {
    await mkdir(dirname(join(folder, path)), { recursive: true })
    await writeFile(join(folder, path), text)
  }
  return folder
}

/** Every file in the folder with its text, staging files included; links are not followed. */
export async function filesIn(folder: string): Promise<Record<string, string>> {
  const paths = await pathsIn(folder)
  const texts = await Promise.all(
    paths.map(async (path) => [relative(folder, path), await readFile(path, 'utf8')] as const),
  )
  return Object.fromEntries(texts)
}

/** Folder by folder: reading all at once goes through links in some versions of Node. */
async function pathsIn(folder: string): Promise<string[]> {
  const entries = await readdir(folder, { withFileTypes: true })
  const found = entries.map(async (entry) => {
    const path = join(folder, entry.name)
    if (entry.isDirectory()) return pathsIn(path)
    return entry.isFile() ? [path] : []
  })
  return (await Promise.all(found)).flat()
}
