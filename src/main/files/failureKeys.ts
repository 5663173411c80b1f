const GIT_REFUSED = 'shell.gitRefused'
const ABSENT: readonly string[] = ['ENOENT', 'ENOTDIR', 'EISDIR']
const NO_ACCESS: readonly string[] = ['EACCES', 'EPERM', 'EROFS']
const NO_ROOM: readonly string[] = ['ENOSPC', 'EDQUOT']

/** Git was kept from running, because the folder's own configuration could make it harmful. */
export class GitRefused extends Error {
  override readonly name = 'GitRefused'
  readonly reason: string

  constructor(reason: string, message = `git was not run in this folder: ${reason}`) {
    super(message)
    this.reason = reason
  }
}

/**
 * The failure as a page may see it: its message is a text key, worded on the screen.
 * `note` gets the line to log where the key no longer says what happened.
 */
export function sayable(channel: string, cause: unknown, note: (line: string) => void): Error {
  if (cause instanceof Error && /^shell\.[a-zA-Z]+$/.test(cause.message)) return new Error(cause.message)
  if (cause instanceof GitRefused) return new Error(`${GIT_REFUSED}: ${cause.reason}`)

  note(`${channel} failed: ${codeOf(cause)}`)
  return new Error(channel.startsWith('history:') ? 'shell.historyFailed' : toFolder(codeOf(cause)))
}

/** What the system calls a failure. */
export function codeOf(cause: unknown): string {
  const code = cause instanceof Error && 'code' in cause ? cause.code : undefined
  return typeof code === 'string' || typeof code === 'number' ? String(code) : 'unknown'
}

export const isAbsence = (cause: unknown): boolean => ABSENT.includes(codeOf(cause))

function toFolder(code: string) {
  if (NO_ACCESS.includes(code)) return 'shell.folderNoAccess'
  return NO_ROOM.includes(code) ? 'shell.diskFull' : 'shell.folderUnavailable'
}
