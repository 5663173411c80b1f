import { readdir } from 'node:fs/promises'
import { join } from 'node:path'

import { GitRefused } from '../files/failureKeys.ts'
import type { ConfigurationEntry } from './configurations.ts'
import { refuseAddressInside } from './remotePlaces.ts'
import { repositoryDirs } from './repositoryFiles.ts'

const TAKES_ADDRESS: readonly string[] = ['fetch', 'ls-remote', 'pull', 'push']

/** Refuses a command that would reach a repository past the remotes that were looked at, or one in the folder. */
export async function refuseRemotes(
  root: string,
  folder: readonly ConfigurationEntry[],
  own: readonly ConfigurationEntry[],
  args: readonly string[],
): Promise<void> {
  const entries = [...own, ...folder]
  await refuseRemotesInside(root, folder)
  refuseRemotesNotConfigured(entries)
  await refuseRemotesOfOld(root)
  await refuseAddressGiven(root, args, entries)
}

async function refuseRemotesInside(root: string, folder: readonly ConfigurationEntry[]) {
  for (const { key, value } of folder) {
    const name = /^remote\.(.+)\.(push)?url$/s.exec(key)?.[1]
    if (name !== undefined) await refuseAddressInside(root, value, `remote ${name}`)
  }
}

/** Git takes a name that is no remote for an address. */
function refuseRemotesNotConfigured(entries: readonly ConfigurationEntry[]) {
  const remotes = configuredRemotes(entries)
  for (const { key, value } of entries) {
    if (!/^(branch\..+\.(push)?remote|remote\.pushdefault)$/s.test(key) || remotes.has(value)) continue
    throw new GitRefused(`its configuration names as a remote something that is none (${key} = ${value})`)
  }
}

async function refuseRemotesOfOld(root: string) {
  const { common } = await repositoryDirs(root)
  for (const name of ['remotes', 'branches']) {
    const entries = await readdir(join(common, name)).catch(() => [])
    if (entries.length === 0) continue
    throw new GitRefused(
      `its repository names a remote the old way, in .git/${name}; ` +
        'remove it, or name the remote in its configuration',
    )
  }
}

async function refuseAddressGiven(
  root: string,
  args: readonly string[],
  entries: readonly ConfigurationEntry[],
) {
  const command = args.findIndex((arg) => TAKES_ADDRESS.includes(arg))
  const given = command < 0 ? undefined : args.slice(command + 1).find((arg) => !arg.startsWith('-'))
  if (given === undefined || configuredRemotes(entries).has(given)) return
  await refuseAddressInside(root, given, 'the repository it was given')
}

export function configuredRemotes(entries: readonly ConfigurationEntry[]): ReadonlySet<string> {
  const named = entries
    .filter(({ value }) => value !== '')
    .map(({ key }) => /^remote\.(.+)\.url$/s.exec(key)?.[1])
  return new Set(named.filter((name) => name !== undefined))
}
