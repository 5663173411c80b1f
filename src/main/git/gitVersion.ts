import { tmpdir } from 'node:os'

import { keyed } from './configurations.ts'
import { runProcess } from './gitProcess.ts'
import { sayingWhenMissing } from './runGit.ts'
import { always } from './screenedSettings.ts'

/** Earlier versions cannot say which file a setting comes from. */
const OLDEST_GIT = [2, 26] as const
const ANSWERS_MS = 20_000

let checked: Promise<void> | undefined

/** Fails where git is missing or too old. Only a good answer is kept, since git may be installed meanwhile. */
export function checkGitVersion(): Promise<void> {
  checked ??= refuseOldGit().catch((cause: unknown) => {
    checked = undefined
    throw cause
  })
  return checked
}

export const gitAvailable = (): Promise<boolean> =>
  gitVersion().then(
    () => true,
    () => false,
  )

async function refuseOldGit() {
  const [, major = 0, minor = 0] = /(\d+)\.(\d+)/.exec(await gitVersion())?.map(Number) ?? []
  const [oldest, oldestMinor] = OLDEST_GIT
  if (major < oldest || (major === oldest && minor < oldestMinor)) throw keyed('shell.gitTooOld')
}

async function gitVersion(): Promise<string> {
  const folder = tmpdir()
  const run = { folder, args: [...always(), '--version'], timeoutMs: ANSWERS_MS, maxBytes: 4096 }
  const answer = await runProcess(run).catch((cause: unknown) => {
    throw sayingWhenMissing(folder, cause)
  })
  return answer.toString()
}
