import type { RemoteTarget } from '#bridge/channels/history.ts'

import { GitRefused } from '../files/failureKeys.ts'
import { configurationsOf, settingOf } from './configurations.ts'
import { refuseAddressInside } from './remotePlaces.ts'
import { configuredRemotes } from './remoteRefusals.ts'
import { isRepository } from './repositoryFiles.ts'
import { git, gitSaysYes, gitUnlessNo } from './runGit.ts'

/** Where the folder's branch is kept in step with; none without a remote. */
export async function remote(root: string): Promise<RemoteTarget | undefined> {
  if (!(await isRepository(root))) return undefined
  const local = (await gitUnlessNo(root, ['symbolic-ref', '-q', '--short', 'HEAD']))?.trim()
  const remotes = [...configuredRemotes((await configurationsOf(root)).folder)]
  if (local === undefined || remotes.length === 0) return undefined

  const fallback = remotes.includes('origin') ? 'origin' : remotes.length === 1 ? remotes[0] : undefined
  const name = (await settingOf(root, `branch.${local}.remote`)) ?? fallback
  if (name === undefined) return undefined
  const merged = await settingOf(root, `branch.${local}.merge`)
  const branch = merged?.replace(/^refs\/heads\//, '') ?? local
  await refuseNames(root, local, name, branch)
  const url = (await settingOf(root, `remote.${name}.url`)) ?? ''
  // People write passwords into addresses, and pages show this one.
  return { name, branch, url: url.replace(/^(https?:\/\/)[^/]*@/i, '$1') }
}

/** What the remote's branch was when it was last fetched. */
export const remoteRef = ({ name, branch }: RemoteTarget): string => `refs/remotes/${name}/${branch}`

/** Asks git itself, which knows every address that it would go to. */
export async function refuseTargetInside(root: string, { name }: RemoteTarget): Promise<void> {
  for (const direction of [[], ['--push']]) {
    const addresses = await git(root, ['remote', 'get-url', '--all', ...direction, '--', name])
    for (const address of addresses.split('\n').filter(Boolean)) {
      await refuseAddressInside(root, address, `remote ${name}`)
    }
  }
}

/** Such names come with the folder, and git would read them as options, some of which name a program. */
async function refuseNames(root: string, local: string, name: string, branch: string) {
  if (name.startsWith('-')) throw refusedName(`branch.${local}.remote`, name)
  if (branch.startsWith('-') || !(await gitSaysYes(root, ['check-ref-format', `refs/heads/${branch}`]))) {
    throw refusedName(`branch.${local}.merge`, branch)
  }
}

const refusedName = (setting: string, name: string) =>
  new GitRefused(`its configuration names what git cannot take for a name (${setting} = ${name})`)
