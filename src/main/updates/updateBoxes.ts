/*
 * Builds the message boxes that updates show, as plain data without any behaviour of their own.
 * The caller gets back the index of the pressed button, so the order of the buttons is a contract
 * with the code that shows the box. Both kinds of offer share one builder and differ in their
 * first button and their text.
 */
import type { MessageBox } from '#desktop/runtime.ts'

/** What the checkbox of an offer shows and does. */
type Checkbox = NonNullable<MessageBox['checkbox']>

/**
 * With one button passed in, the indexes are 0 for accepting, 1 for "Later" and 2 for "Skip This
 * Version", and updates.ts compares answers with 0 and 2. A second button passed in would shift
 * them, and cancel would no longer mean "Later".
 */
const offer = (
  version: string,
  buttons: readonly string[],
  detail: string,
  checkbox: Checkbox,
): MessageBox => ({
  type: 'info',
  title: 'Update available',
  message: `Version ${version} is available.`,
  detail,
  buttons: [...buttons, 'Later', 'Skip This Version'],
  default: 0,
  cancel: 1,
  checkbox,
})

/** The installer or, where a reason keeps this copy from replacing itself, the download page. */
export function offerByHand(
  { version, current, reason }: { version: string; current: string; reason?: string | undefined },
  checkbox: Checkbox,
): MessageBox {
  // A reason goes along with a release whose download address is the page, so the text has to name
  // the page then.
  const opens = reason === undefined ? 'the installer' : 'the download page'
  const detail = `You are running ${current}. Downloading opens ${opens} in your browser; install it the way you installed this one.`
  return offer(version, ['Download…'], reason === undefined ? detail : `${reason} ${detail}`, checkbox)
}

export const offerInPlace = (version: string, current: string, checkbox: Checkbox): MessageBox =>
  offer(
    version,
    ['Download and Install'],
    `You are running ${current}. It downloads in the background while you work, and you will be asked to restart when it is ready.`,
    checkbox,
  )

/**
 * Only answer 0 restarts. After any other, the build stays ready and is installed at the quit.
 */
export const restartBox = (version: string): MessageBox => ({
  type: 'info',
  title: 'Update ready',
  message: `Version ${version} is ready.`,
  detail: 'Restart to update. Later installs it the next time you quit.',
  buttons: ['Restart Now', 'Later'],
  default: 0,
  cancel: 1,
})

export const downloadingBox = (version: string): MessageBox => ({
  type: 'info',
  title: 'Update downloading',
  message: `Version ${version} is downloading.`,
  detail: 'You will be asked to restart when it is ready.',
  buttons: ['OK'],
})

export const upToDateBox = (current: string): MessageBox => ({
  type: 'info',
  title: 'No update available',
  message: 'You are up to date.',
  detail: `Version ${current} is the latest version.`,
  buttons: ['OK'],
})

export const RELEASES_UNREACHABLE: MessageBox = {
  type: 'warning',
  title: 'Could not check for updates',
  message: 'The release page could not be reached.',
  detail: 'Check your connection and try again.',
  buttons: ['OK'],
}

/**
 * Button 0 opens the download page. Both default and cancel point at "OK", so dismissing the box
 * opens nothing.
 */
export const FEED_UNREACHABLE: MessageBox = {
  type: 'warning',
  title: 'Could not check for updates',
  message: 'The update feed could not be reached.',
  detail: 'Check your connection and try again, or get the newest version from the download page.',
  buttons: ['Download…', 'OK'],
  default: 1,
  cancel: 1,
}
