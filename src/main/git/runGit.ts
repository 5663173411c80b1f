import { existsSync } from 'node:fs'

import { GitFailure, runProcess } from './gitProcess.ts'
import { guardedFlags } from './screenedSettings.ts'

const TIMEOUT_MS = 60_000
const MAX_OUTPUT = 64 * 1024 * 1024
/** Whole files come out of these runs. */
const MAX_CONTENT = 256 * 1024 * 1024

/** Runs git in a folder that others may have written, and answers what it prints. */
export async function git(root: string, args: readonly string[], timeoutMs = TIMEOUT_MS): Promise<string> {
  return (await guarded(root, args, { timeoutMs, maxBytes: MAX_OUTPUT })).toString()
}

export const gitWithInput = (root: string, args: readonly string[], input: string): Promise<Buffer> =>
  guarded(root, args, { input, timeoutMs: TIMEOUT_MS, maxBytes: MAX_CONTENT })

async function guarded(
  root: string,
  args: readonly string[],
  limits: { readonly timeoutMs: number; readonly maxBytes: number; readonly input?: string },
): Promise<Buffer> {
  try {
    return await runProcess({ folder: root, args: await gitArgs(root, args), ...limits })
  } catch (cause) {
    // The system says the same of a folder that has gone.
    const isMissing = cause instanceof GitFailure && cause.code === 'ENOENT' && existsSync(root)
    throw isMissing ? new Error('shell.gitMissing', { cause }) : cause
  }
}

/** The whole command line: nothing else starts git in a folder, but for the reading of its configuration. */
const gitArgs = async (root: string, args: readonly string[]): Promise<readonly string[]> => [
  ...(await guardedFlags(root, args)),
  ...args,
]
