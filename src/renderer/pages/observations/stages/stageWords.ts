import type { Stage } from '../opening/stageLanding.ts'

/** What people call each stage, in their order. */
export const STAGE_WORD = {
  register: 'observation.stageSeen',
  analysis: 'observation.stageWhy',
  solutions: 'observation.stageSolve',
  results: 'observation.stageResults',
} as const satisfies Readonly<Record<Stage, string>>
