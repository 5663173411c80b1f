import type { FrameGiven } from '#renderer/frame/frameParts.ts'
import type { HomeDialogs } from '#renderer/pages/home/dialogs/useHomeDialogs.ts'

/** All that the screens are handed, with what only the app's own screens need. */
export interface AppParts extends FrameGiven {
  /** The questions of the home, for as long as the source is open. */
  readonly homeDialogs: HomeDialogs
}
