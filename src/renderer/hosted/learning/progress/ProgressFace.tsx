import type { ProgressAnswer } from '#shared/protocol/progressAnswer.ts'

import type { HostedInside } from '../../source/hostedInside.ts'
import { Avatar } from './Avatar.tsx'

/** Stands in the bar for the person who is signed in. */
export function ProgressFace({ inside, label }: { inside: HostedInside | undefined; label: string }) {
  const standing = inside?.signedIn?.standing()
  const isNobody = standing?.asked === true && !standing.who
  return <Avatar label={label} ring={ringOf(inside?.progress?.now())} nobody={isNobody} />
}

/** How much of the way to the next level is behind somebody. */
export function ringOf(answer: ProgressAnswer | undefined): number {
  if (!answer?.counted || answer.scoringHidden) return 0
  const { next } = answer.level
  return next ? answer.points / next : 1
}
