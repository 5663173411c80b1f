import type { PathRecord, ProgressAnswer } from '#shared/protocol/progressAnswer.ts'

import { BUSINESS } from './business.ts'
import { CAUSES } from './causes.ts'
import { CHECKS } from './checks.ts'
import { DECISIONS } from './decisions.ts'
import { ELEMENTS } from './elements.ts'
import { EXAMPLE } from './example.ts'
import type { LearningPath } from './learningPath.ts'
import { OBSERVATIONS } from './observations.ts'
import { REGISTER } from './register.ts'
import { ROADMAP } from './roadmap.ts'
import { TECHNOLOGY } from './technology.ts'
import { WAYFINDING } from './wayfinding.ts'

/** In the order in which a newcomer would walk them. */
export const PATHS: readonly LearningPath[] = [
  WAYFINDING,
  ELEMENTS,
  REGISTER,
  BUSINESS,
  OBSERVATIONS,
  DECISIONS,
  CAUSES,
  ROADMAP,
  TECHNOLOGY,
  CHECKS,
]

/** Also those that only some servers offer. */
export const KNOWN_PATHS: readonly LearningPath[] = [...PATHS, EXAMPLE]

/** Ids in the order in which they are shown; each group has a title of its own. */
export const PATH_GROUPS = [
  { id: 'start', paths: ['wayfinding', 'elements', 'register'] },
  { id: 'understand', paths: ['business', 'technology', 'checks'] },
  { id: 'change', paths: ['observations', 'decisions', 'causes', 'roadmap'] },
] as const

/** How many points a finished path is worth. */
export const PATH_POINTS = 10

export const pathById = (paths: readonly LearningPath[], id: string): LearningPath | undefined =>
  paths.find((path) => path.id === id)

export interface OfferedPath {
  readonly path: LearningPath
  readonly where: PathRecord
}

/** The paths that the server has for this person. One that this app does not know cannot be shown. */
export function offeredPaths(answer: ProgressAnswer | undefined): readonly OfferedPath[] {
  return (answer?.paths ?? []).flatMap((where) => {
    const path = pathById(KNOWN_PATHS, where.path)
    return path ? [{ path, where }] : []
  })
}
