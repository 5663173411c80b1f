import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'

export const STATE_LABEL = {
  assumed: 'observation.stateAssumed',
  verified: 'observation.stateVerified',
} as const satisfies Readonly<Record<Cause['state'], string>>

/** How strongly a cause explains something, or a solution addresses a cause. */
export const STRENGTH_LABEL = {
  strong: 'observation.strengthStrong',
  normal: 'observation.strengthNormal',
  weak: 'observation.strengthWeak',
} as const satisfies Readonly<Record<CauseStrength, string>>
