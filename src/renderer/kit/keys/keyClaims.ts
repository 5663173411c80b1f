import { isMac } from '#shared/words/keyNames.ts'

interface KeyPress {
  readonly metaKey: boolean
  readonly ctrlKey: boolean
}

/** Says that this key has been acted on, so that the controls and pages around it leave it alone. */
export function claimKey(event: { preventDefault(): void; stopPropagation(): void }): void {
  event.preventDefault()
  event.stopPropagation()
}

/** Whether somebody has acted on this key. Whoever only cancelled its default action has claimed it too. */
export function keyClaimed(event: { readonly defaultPrevented: boolean }): boolean {
  return event.defaultPrevented
}

/** The platform's command key alone: Command on a Mac, Control elsewhere. */
export function commandKey({ metaKey, ctrlKey }: KeyPress, mac = isMac()): boolean {
  return mac ? metaKey && !ctrlKey : ctrlKey && !metaKey
}

/** A key pressed with either of them is no plain key, on any platform. */
export function chordHeld({ metaKey, ctrlKey }: KeyPress): boolean {
  return metaKey || ctrlKey
}
