import { join } from 'node:path'

import type { RemoteTarget } from '#bridge/channels/history.ts'

import { GitRefused } from '../files/failureKeys.ts'
import { configurationsOf, settingOf } from './configurations.ts'
import { refuseAddressInside } from './remotePlaces.ts'
import { configHome, expanded, repositoryDirs, textOf } from './repositoryFiles.ts'
import { definesFilter } from './settingRules.ts'

export type RunGit = (root: string, args: readonly string[], timeoutMs?: number) => Promise<string>

const LFSCONFIG_ADDRESS =
  /^(lfs\.(.+\.)?(access|pushurl|standalonetransferagent|url)|lfs\.customtransfer\..+|remote\..+\.lfs(push)?url)$/i

/** Uploads large files ahead of the commits that name them, and only to the place that was looked at. */
export async function largeFilesFirst(
  root: string,
  { name }: Pick<RemoteTarget, 'name'>,
  git: RunGit,
  timeoutMs: number,
): Promise<void> {
  if (!(await keepsLargeFiles(root, git))) return

  const { own } = await configurationsOf(root)
  const theirs = (key: string) => own.filter((entry) => entry.key === key).map(({ value }) => value)
  if (!definesFilter({ theirs }, 'lfs')) {
    throw new GitRefused(
      'its files are kept with git-lfs, which your own configuration does not set up, ' +
        'so large files would not be uploaded; run git lfs install, then push again',
    )
  }
  const addresses = await lfsconfigAddresses(root, git)
  if (addresses.length > 0) {
    throw new GitRefused(
      `its .lfsconfig says where large files go or how to be let in (${addresses.join(', ')}); ` +
        'remove that from .lfsconfig, or push with git yourself',
    )
  }
  const endpoint = endpointOf(await git(root, ['lfs', 'env']), name)
  if (endpoint === undefined) {
    throw new GitRefused('git-lfs did not say where it would push large files, so they were not pushed')
  }
  await refuseAddressInside(root, endpoint, 'the address git-lfs pushes large files to')
  const pinned = ['lfspushurl', 'lfsurl'].flatMap((key) => ['-c', `remote.${name}.${key}=${endpoint}`])
  await git(root, [...pinned, 'lfs', 'push', name, 'HEAD'], timeoutMs)
}

async function keepsLargeFiles(root: string, git: RunGit): Promise<boolean> {
  const tracked = await git(root, ['ls-files', '-z', '--', ':(glob)**/.gitattributes'])
  const personal = (await settingOf(root, 'core.attributesfile')) ?? ''
  const { common } = await repositoryDirs(root)
  const files = [
    ...tracked
      .split('\0')
      .filter(Boolean)
      .map((path) => join(root, path)),
    join(common, 'info', 'attributes'),
    expanded(personal) || join(configHome(), 'git', 'attributes'),
  ]
  const texts = await Promise.all(files.map(textOf))
  return texts.some((text) => /(^|\s)filter=lfs(\s|$)/.test(text))
}

/** The keys of every copy of .lfsconfig that git-lfs may read. */
async function lfsconfigAddresses(root: string, git: RunGit): Promise<readonly string[]> {
  const found = new Set<string>()
  for (const copy of [
    ['--file', join(root, '.lfsconfig')],
    ['--blob', ':.lfsconfig'],
    ['--blob', 'HEAD:.lfsconfig'],
  ]) {
    const listing = await git(root, ['config', '-z', ...copy, '--list']).catch(() => '')
    const keys = listing.split('\0').map((pair) => pair.split('\n', 1)[0]!)
    for (const key of keys) if (LFSCONFIG_ADDRESS.test(key)) found.add(key)
  }
  return [...found]
}

/** Of the remote it would take by itself git-lfs leaves out the name. */
function endpointOf(environment: string, remote: string): string | undefined {
  const lines = environment.split(/\r?\n/)
  const line =
    lines.find((each) => each.startsWith(`Endpoint (${remote})=`)) ??
    lines.find((each) => each.startsWith('Endpoint='))
  const endpoint = line?.slice(line.indexOf('=') + 1).replace(/ \(auth=[^)]*\)$/, '')
  return endpoint === '' ? undefined : endpoint
}
