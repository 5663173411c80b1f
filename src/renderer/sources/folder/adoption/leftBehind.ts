/** What could not come along into a folder, said where the person goes on working. */
export interface LeftBehind {
  readonly title: string
  readonly lines: readonly string[]
  /** The copy failed, and did not merely leave something out. */
  readonly isFailure?: boolean
}

const listeners = new Set<() => void>()
let said: LeftBehind | undefined

/** Outlives the screens, which begin anew as another source opens. */
export const leftBehind = {
  now: () => said,
  say(notice: LeftBehind | undefined) {
    said = notice
    for (const listener of listeners) listener()
  },
  on(listener: () => void) {
    listeners.add(listener)
    return () => void listeners.delete(listener)
  },
}
