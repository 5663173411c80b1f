const OPENED_AT = 'hosted.openedAgainAt'
const SOON_MS = 20_000

/**
 * Whether the page may load itself again because somebody else is signed in, which it notes. Not twice in a row: a server
 * that knows one person as two would keep the window loading for ever, and everybody out of it.
 */
export function mayOpenAgain(now = Date.now()): boolean {
  if (now - Number(sessionStorage.getItem(OPENED_AT)) < SOON_MS) return false
  sessionStorage.setItem(OPENED_AT, String(now))
  return true
}
