import { mergePlan } from '../analysis/mergePlan.ts'
import { movePlan } from '../analysis/moveObservation.ts'
import type { Calls } from '../calls/call.ts'
import { causeRead, causesList } from './causeReads.ts'
import { observationRead, observationsList } from './observationReads.ts'
import { experimentRead, experimentsList, solutionRead, solutionsList } from './solutionReads.ts'

export const analysisReads = {
  'cause.read': { read: causeRead },
  'causes.list': { read: causesList },
  'experiment.read': { read: experimentRead },
  'experiments.list': { read: experimentsList },
  'merge.plan': { read: mergePlan },
  'move.plan': { read: movePlan },
  'observation.read': { read: observationRead },
  'observations.list': { read: observationsList },
  'solution.read': { read: solutionRead },
  'solutions.list': { read: solutionsList },
} satisfies Calls
