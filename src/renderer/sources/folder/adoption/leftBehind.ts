import { listeners } from '#shared/listeners.ts'

/** What could not come along into a folder, said where the person goes on working. */
export interface LeftBehind {
  readonly title: string
  readonly lines: readonly string[]
  /** The copy failed, and did not merely leave something out. */
  readonly isFailure?: boolean
}

const changed = listeners()
let said: LeftBehind | undefined

/** Outlives the screens, which begin anew as another source opens. */
export const leftBehind = {
  now: () => said,
  say(notice: LeftBehind | undefined) {
    said = notice
    changed.tell()
  },
  on: changed.add,
}
