import type { AspectStatus } from '#renderer/model/elements/element.ts'
import type { LifecyclePhase } from '#renderer/model/elements/lifecycle.ts'

/** The cards of a board that share one answer to what it is coloured by. */
export interface OverlayBand {
  /** "none" for those on nothing of the kind, "unset" for those without a value. */
  readonly key: string
  readonly name?: string
  readonly phase?: LifecyclePhase
  readonly status?: AspectStatus | 'unset'
  readonly faded?: boolean
  /** Its place among the bands, from 0. */
  readonly slot: number
  readonly memberIds: readonly string[]
}
