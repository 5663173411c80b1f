import { APP_NAME } from '../start/application.ts'
import { settingOf } from './configurations.ts'
import { literals } from './paths.ts'
import { isRepository } from './repositoryFiles.ts'
import { gitUnlessNo, gitWithInput } from './runGit.ts'
import type { StatusRow } from './workingChanges.ts'

const NOBODY = ['-c', `user.name=${APP_NAME}`, '-c', 'user.email=nobody@localhost']

/** The last commit, or none. */
export async function headOf(root: string): Promise<string | undefined> {
  if (!(await isRepository(root))) return undefined
  const sha = await gitUnlessNo(root, ['rev-parse', '--verify', '--quiet', 'HEAD'])
  return sha?.trim()
}

/** Options in front of whatever writes a commit or a label, for a person who has told git no address. */
export async function identityArgs(root: string): Promise<readonly string[]> {
  return (await settingOf(root, 'user.email')) === undefined ? NOBODY : []
}

/** Puts these changes into the next commit, as the files stand now. */
export async function stage(root: string, rows: readonly StatusRow[]): Promise<void> {
  const paths = rows.filter(({ codes }) => !codes.endsWith(' ')).map(({ path }) => path)
  // Unlike "add" it takes paths by their letters, and leaves repositories within the folder alone.
  const args = ['update-index', '--add', '--remove', '-z', '--stdin']
  await gitWithInput(root, args, paths.map((path) => `${path}\0`).join(''))
}

/** Commits what is staged, or of all that only these paths. */
export async function commit(root: string, message: string, paths?: readonly string[]): Promise<void> {
  // A line of a message that begins with "#" is no comment.
  const said = ['commit', '--no-verify', '-q', '--cleanup=whitespace', '-m', message]
  const only = paths === undefined ? [] : ['--pathspec-from-file=-', '--pathspec-file-nul']
  await gitWithInput(root, [...(await identityArgs(root)), ...said, ...only], literals(paths ?? []))
}
