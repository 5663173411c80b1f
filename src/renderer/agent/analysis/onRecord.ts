import {
  findCause,
  findExperiment,
  findObservation,
  findSolution,
  formatObservationNumber,
} from '#renderer/model/analysis/labels.ts'
import { isMerged, isMoved } from '#renderer/model/analysis/observationStates.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import {
  causeList,
  experimentList,
  type Model,
  observationList,
  solutionList,
} from '#renderer/model/kinds/workingModel.ts'
import type { AnalysisLists } from '#renderer/model/repositories/analysisLists.ts'
import { type AgentAnswer, type AgentRefusal, refused } from '#shared/agentTools/agentAnswer.ts'

import type { Prepared } from '../calls/call.ts'
import type { WriteView } from '../session/toolView.ts'
import { recordNamed } from '../writes/recordNamed.ts'
import { causeSaid, experimentSaid, observationSaid, solutionSaid } from './analysisSaid.ts'
import { changeAnalysis } from './changeAnalysis.ts'

/** The lists that become different, or an answer of its own. */
type Changed = Partial<AnalysisLists> | AgentAnswer | Prepared

/** Lets a change begin with the record that its arguments name, and end with telling what became of it. */
function onRecord<Held extends { readonly id: string }>(
  kind: string,
  find: (model: Model, said: string) => Held | undefined,
  said: (id: string) => (after: WriteView) => object,
) {
  return <Args extends { readonly id: string | null }>(
    change: (held: Held, args: Args, view: WriteView) => Changed,
  ) =>
    (args: Args, view: WriteView): Prepared | AgentAnswer => {
      const held = recordNamed(kind, args.id, (id) => find(view.model, id))
      if ('refusal' in held) return held
      const changed = change(held, args, view)
      return 'ok' in changed || 'command' in changed ? changed : changeAnalysis(view, changed, said(held.id))
    }
}

export const onObservation = onRecord(
  'observation',
  (model, id) => findObservation(observationList(model), id),
  observationSaid,
)
export const onCause = onRecord('cause', (model, id) => findCause(causeList(model), id), causeSaid)
export const onSolution = onRecord(
  'solution',
  (model, id) => findSolution(solutionList(model), id),
  solutionSaid,
)
export const onExperiment = onRecord(
  'experiment',
  (model, id) => findExperiment(experimentList(model), id),
  experimentSaid,
)

/** For changes that a person cannot make either once the observation is history. */
export const onStandingObservation: typeof onObservation = (change) =>
  onObservation((held, args, view) => observationAway(held) ?? change(held, args, view))

/** Says of an observation that was merged or moved away that it is history. */
export function observationAway(observation: Observation): AgentRefusal | undefined {
  const label = formatObservationNumber(observation.number)
  if (isMoved(observation)) return refused('move.moved', label)
  return isMerged(observation) ? refused('merge.merged', label) : undefined
}
