import { expect, test } from 'vitest'

import { onlyOwnSettings, temporaryGitFolder } from '#test/drivers/temporaryGitFolder.ts'

import { largeFilesFirst, type RunGit } from './largeFiles.ts'
import { git } from './runGit.ts'

const ATTRIBUTES = { 'deep/.gitattributes': '*.png filter=lfs diff=lfs -text' }
const OWN = '[filter "lfs"]\nclean = git-lfs clean -- %f\n'

/** What git-lfs is told to push, where it says that it would push to this address. */
async function pushed(files: Record<string, string>, own: string, endpoint: string) {
  const { root } = await temporaryGitFolder(files)
  await onlyOwnSettings(own)
  const runs: string[] = []
  const withLargeFiles: RunGit = async (folder, args, timeoutMs) => {
    if (!args.includes('lfs')) return git(folder, args, timeoutMs)
    if (args.includes('env')) return `git-lfs/3\nEndpoint=${endpoint} (auth=none)\n`
    runs.push(args.join(' '))
    return ''
  }
  await largeFilesFirst(root, { name: 'origin' }, withLargeFiles, 1000)
  return runs
}

test('large files go to the address that was looked at, and only where a folder keeps them', async () => {
  await expect(pushed({ 'a.md': 'a' }, '', '')).resolves.toEqual([])
  await expect(pushed(ATTRIBUTES, OWN, 'https://a/info/lfs')).resolves.toEqual([
    '-c remote.origin.lfspushurl=https://a/info/lfs -c remote.origin.lfsurl=https://a/info/lfs lfs push origin HEAD',
  ])
})

test.each([
  { reason: 'which your own configuration does not set up', own: '' },
  { reason: 'where large files go or how to be let in (lfs.url)', config: '[lfs]\nurl = https://b\n' },
  { reason: 'git-lfs did not say where', endpoint: '' },
  { reason: 'lies inside the folder itself', endpoint: 'file:inner' },
])('a push is refused: $reason', async ({ reason, own = OWN, config = '', endpoint = 'https://a' }) => {
  const files = { ...ATTRIBUTES, '.lfsconfig': config }
  await expect(pushed(files, own, endpoint === 'file:inner' ? './inner' : endpoint)).rejects.toThrow(reason)
})
