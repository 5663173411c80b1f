import { existsSync } from 'node:fs'

import { GitRefused } from '../files/failureKeys.ts'
import { GitFailure, runProcess } from './gitProcess.ts'
import { guardedFlags } from './screenedSettings.ts'

/** Enough for a folder of pictures on a slow disk. */
const TIMEOUT_MS = 300_000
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
    throw sayingWhenMissing(root, sayingWhatIsLocked(sayingWhoseFolder(root, cause)))
  }
}

/** Git obeys no repository that somebody else could have prepared, until its person trusts them. */
const sayingWhoseFolder = (root: string, cause: unknown): unknown =>
  cause instanceof GitFailure && /dubious ownership|is owned by someone else/.test(cause.output)
    ? new GitRefused(
        'it belongs to another user of this machine; ' +
          `if you trust them, run: git config --global --add safe.directory "${root}"`,
      )
    : cause

/** Git locks the index before it changes anything, and leaves the lock behind when it is killed. */
function sayingWhatIsLocked(cause: unknown): unknown {
  const [, lock] = (cause instanceof GitFailure && /'(.+index\.lock)': File exists/.exec(cause.output)) || []
  return lock === undefined
    ? cause
    : new GitRefused(
        'another git command is at work in it, or was stopped there; ' +
          `if none is running any more, delete this file: ${lock}`,
      )
}

/** The system says the same of a missing program and of a folder that has gone. */
export const sayingWhenMissing = (folder: string, cause: unknown): unknown =>
  cause instanceof GitFailure && cause.code === 'ENOENT' && existsSync(folder)
    ? new Error('shell.gitMissing', { cause })
    : cause

/** The whole command line: nothing else starts git in a folder, but for the reading of its configuration. */
const gitArgs = async (root: string, args: readonly string[]): Promise<readonly string[]> => [
  ...(await guardedFlags(root, args)),
  ...args,
]

/** How git says that there is nothing: no commit yet, an id that it does not know. */
const KNOWS_NONE =
  /bad revision|bad object [0-9a-f]+$|does not have any commits yet|not a tree object|not a valid object name/im

/**
 * What git answers, or this where it has nothing to answer from.
 * Whatever else goes wrong stays a failure, or it would look like an empty history.
 */
export async function gitOr<Nothing>(
  nothing: Nothing,
  root: string,
  args: readonly string[],
): Promise<string | Nothing> {
  try {
    return await git(root, args)
  } catch (cause) {
    if (cause instanceof GitFailure && !cause.wasStopped && KNOWS_NONE.test(cause.output)) return nothing
    throw cause
  }
}

/** For commands that answer a question by their exit code: 1 is their "no", every other one a failure. */
export async function gitUnlessNo(root: string, args: readonly string[]): Promise<string | undefined> {
  try {
    return await git(root, args)
  } catch (cause) {
    if (cause instanceof GitFailure && !cause.wasStopped && cause.code === 1) return undefined
    throw cause
  }
}

export const gitSaysYes = async (root: string, args: readonly string[]): Promise<boolean> =>
  (await gitUnlessNo(root, args)) !== undefined
