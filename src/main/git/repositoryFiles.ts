import { stat } from 'node:fs/promises'
import { homedir } from 'node:os'
import { join, resolve } from 'node:path'

import { readWhole } from '../files/readFiles.ts'
import { stands } from '../files/standing.ts'

export interface RepositoryDirs {
  readonly dotGit: string
  readonly gitDir: string
  /** What all work trees of the repository share. */
  readonly common: string
}

/**
 * Whether the folder holds a repository of its own; one further up does not count. Git makes the place of its objects
 * last: without it the making was cut short, and nothing is recorded yet.
 */
export async function isRepository(root: string): Promise<boolean> {
  const dotGit = await stat(join(root, '.git')).catch(() => undefined)
  return dotGit?.isDirectory() ? stands(join(root, '.git/objects')) : dotGit !== undefined
}

export async function repositoryDirs(root: string): Promise<RepositoryDirs> {
  const dotGit = join(root, '.git')
  const link = await textOf(dotGit)
  const gitDir = link.startsWith('gitdir:') ? resolve(root, link.slice('gitdir:'.length).trim()) : dotGit
  const shared = (await textOf(join(gitDir, 'commondir'))).trim()
  return { dotGit, gitDir, common: shared === '' ? gitDir : resolve(gitDir, shared) }
}

/** The files of the repository that say how git runs in it. */
export async function repositoryFiles(root: string): Promise<readonly string[]> {
  const { dotGit, gitDir, common } = await repositoryDirs(root)
  return [
    dotGit,
    join(gitDir, 'commondir'),
    join(common, 'config'),
    join(gitDir, 'config.worktree'),
    join(gitDir, 'HEAD'),
    join(gitDir, 'reftable', 'tables.list'),
    join(common, 'reftable', 'tables.list'),
  ]
}

export function personalFiles(): readonly string[] {
  const { GIT_CONFIG_GLOBAL, GIT_CONFIG_SYSTEM } = process.env
  return [
    GIT_CONFIG_GLOBAL || join(homedir(), '.gitconfig'),
    join(configHome(), 'git', 'config'),
    ...(GIT_CONFIG_SYSTEM ? [GIT_CONFIG_SYSTEM] : []),
  ]
}

export const configHome = (): string => process.env.XDG_CONFIG_HOME || join(homedir(), '.config')

/** A path of a git setting, in which "~/" is the person's home. */
export const expanded = (path: string): string =>
  path.startsWith('~/') ? join(homedir(), path.slice(2)) : path

/** What cannot be read, or is no file, counts as an empty one. */
export const textOf = (path: string): Promise<string> =>
  readWhole(path).then(
    (read) => Buffer.from(read?.bytes ?? []).toString(),
    () => '',
  )
