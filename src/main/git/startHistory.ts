import { rm } from 'node:fs/promises'
import { join, resolve } from 'node:path'

import { EXCLUDED_FROM_GIT } from '#shared/files/settingsFolder.ts'

import { createFile } from '../files/createFile.ts'
import { pathRefused } from '../files/safePath.ts'
import { writeWhole } from '../files/writeWhole.ts'
import { checkGitVersion } from './gitVersion.ts'
import { isInside } from './realPlaces.ts'
import { isRepository, repositoryDirs, textOf } from './repositoryFiles.ts'
import { git } from './runGit.ts'

/** What systems leave in every folder. */
const LITTER = '.DS_Store\nThumbs.db\ndesktop.ini\n'

export async function startHistory(root: string): Promise<void> {
  await checkGitVersion()
  if (!(await isRepository(root))) await initRepository(root)
}

export async function initRepository(root: string): Promise<void> {
  if (!(await isRepository(root))) {
    await unlockHalfMade(root)
    await git(root, ['init'])
  }
  await createFile(root, '.gitignore', Buffer.from(LITTER))
  await excludeLocalSettings(root)
}

/** Git that was stopped while it made its folder leaves locks there, for which the next one would refuse to begin. */
async function unlockHalfMade(root: string): Promise<void> {
  const locks = ['HEAD.lock', 'config.lock'].map((name) => join(root, '.git', name))
  for (const lock of locks) if (await isInside(root, lock)) await rm(lock, { force: true })
}

export async function excludeLocalSettings(root: string): Promise<void> {
  if (!(await isRepository(root))) return

  const file = resolve(root, (await git(root, ['rev-parse', '--git-path', 'info/exclude'])).trimEnd())
  const { common } = await repositoryDirs(root)
  // A link in a folder from elsewhere could lead to any file of the person's.
  if (!(await isInside(common, file))) throw pathRefused()
  const text = await textOf(file)
  const lines = text.split(/\r?\n/)
  const missing = EXCLUDED_FROM_GIT.filter((path) => !lines.includes(path))
  if (missing.length === 0) return
  const begun = text === '' || text.endsWith('\n') ? text : `${text}\n`
  await writeWhole(file, `${begun}${missing.join('\n')}\n`)
}
