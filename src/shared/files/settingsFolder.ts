/** Lies in the folder of the organisation, and may lie in that of each scope. It is never a scope itself. */
export const SETTINGS_FOLDER = '.brackwyn-architecture'

export const FOLDER_SETTINGS_FILE = 'folder.json'
export const LOCAL_SETTINGS_FILE = 'local.json'
export const PEOPLE_PATH = `${SETTINGS_FOLDER}/people.json`

/** What this machine prefers, and who works here: neither enters a commit, and neither counts as a change. */
export const OUT_OF_HISTORY: readonly string[] = [`${SETTINGS_FOLDER}/${LOCAL_SETTINGS_FILE}`, PEOPLE_PATH]

/** Whether a path of the organisation's folder stays out of its history. */
export function isOutOfHistory(path: string): boolean {
  return OUT_OF_HISTORY.includes(path)
}

/** Whether a file is the copy of one that could not be read, laid beside it before that was written over. */
export function isCopyBeside(name: string): boolean {
  return /\.unread(?:-\d+)?$/.test(name)
}

/**
 * What git is told to pass over. The copies wait for somebody at this machine, and would puzzle everybody else; what a
 * save leaves that was cut short is swept away by a later one.
 */
export const EXCLUDED_FROM_GIT: readonly string[] = [
  ...OUT_OF_HISTORY,
  '*.unread',
  '*.unread-[0-9]*',
  '*.tolmar-*.landing',
  '*.tolmar-*.tmp',
]
