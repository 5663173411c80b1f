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
