import { writeFile } from 'node:fs/promises'
import { join } from 'node:path'

import { expect, onTestFinished, test, vi } from 'vitest'

import { temporaryFolder } from '#test/drivers/temporaryFolder.ts'

import { git } from './runGit.ts'

test('a git that is missing or too old is named as such, until there is a better one', async () => {
  const [programs, root] = [await temporaryFolder(), await temporaryFolder({ 'a.md': 'a' })]
  const install = (script: string) =>
    writeFile(join(programs, 'git'), `#!/bin/sh\n${script}`, { mode: 0o755 })
  vi.stubEnv('PATH', programs)
  onTestFinished(() => void vi.unstubAllEnvs())
  // What an earlier test has found out is kept for the whole run.
  vi.resetModules()
  const { checkGitVersion, gitAvailable } = await import('./gitVersion.ts')

  await expect(gitAvailable()).resolves.toBe(false)
  await expect(checkGitVersion()).rejects.toThrow('shell.gitMissing')
  await expect(git(root, ['status'])).rejects.toThrow('shell.gitMissing')

  await install('echo "git version 2.25.4"')
  await expect(gitAvailable()).resolves.toBe(true)
  await expect(checkGitVersion()).rejects.toThrow('shell.gitTooOld')
  await install('echo "error: unknown option \\`show-scope\'" >&2; exit 129')
  await expect(git(root, ['status'])).rejects.toThrow('shell.gitTooOld')

  await install('echo "git version 2.26.0 (Vendor 7)"')
  await expect(checkGitVersion()).resolves.toBeUndefined()
})
