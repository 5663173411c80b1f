const OPENED_AT = 'hosted.openedAgainAt'
const SOON_MS = 20_000

/**
 * Whether the page may load itself again because somebody else is signed in. Not twice in a row: a server that knows one
 * person as two would keep the window loading for ever, and everybody out of it.
 */
export const mayOpenAgain = (): boolean => Date.now() - Number(sessionStorage.getItem(OPENED_AT)) >= SOON_MS

/** Said only once the page goes: whoever keeps writing stays, and may go a moment later. */
export const opensAgain = (): void => sessionStorage.setItem(OPENED_AT, String(Date.now()))

/** Whoever signs in after somebody has signed out here is another person indeed. */
export const forgetOpenedAgain = (): void => sessionStorage.removeItem(OPENED_AT)
