import { execFileSync } from 'node:child_process'
import { join } from 'node:path'

import { onTestFinished, vi } from 'vitest'

import { temporaryFolder } from './temporaryFolder.ts'

export interface GitFolder {
  readonly root: string
  /** Runs git as the person would, without the application's care, and answers what it prints. */
  run(...args: readonly string[]): string
}

/** A real repository for as long as one test runs. These files are its first commit; without any it has none. */
export async function temporaryGitFolder(files: Readonly<Record<string, string>> = {}): Promise<GitFolder> {
  await onlyOwnSettings()
  const folder = gitFolder(await temporaryFolder(files))
  folder.run('init', '-q', '-b', 'main')
  if (Object.keys(files).length > 0) {
    folder.run('add', '-A')
    folder.run('commit', '-q', '-m', 'first')
  }
  return folder
}

/** A bare repository that these folders know as "origin". */
export async function temporaryRemote(...folders: readonly GitFolder[]): Promise<GitFolder> {
  const remote = gitFolder(await temporaryFolder())
  remote.run('init', '-q', '--bare', '-b', 'main')
  for (const folder of folders) folder.run('remote', 'add', 'origin', remote.root)
  return remote
}

export const gitFolder = (root: string): GitFolder => ({
  root,
  run: (...args) => execFileSync('git', args, { cwd: root, encoding: 'utf8', stdio: 'pipe' }).trim(),
})

/** Keeps the settings of whoever runs the tests out of them; answers the file that stands in for theirs. */
export async function onlyOwnSettings(
  text = '[user]\nname = Ada\nemail = ada@example.org\n',
): Promise<string> {
  const home = await temporaryFolder({ gitconfig: text })
  vi.stubEnv('GIT_CONFIG_GLOBAL', join(home, 'gitconfig'))
  vi.stubEnv('GIT_CONFIG_NOSYSTEM', '1')
  vi.stubEnv('XDG_CONFIG_HOME', home)
  // Set where a hook of git runs the tests; they would lead into the project's own repository.
  for (const name of ['GIT_DIR', 'GIT_INDEX_FILE', 'GIT_WORK_TREE']) vi.stubEnv(name, undefined)
  onTestFinished(() => void vi.unstubAllEnvs())
  return join(home, 'gitconfig')
}
