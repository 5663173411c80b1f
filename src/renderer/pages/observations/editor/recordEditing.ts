import { updateCause } from '#renderer/model/analysis/causes.ts'
import { updateExperiment } from '#renderer/model/analysis/experiments.ts'
import { updateObservation } from '#renderer/model/analysis/observations.ts'
import { updateSolution } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import type { AnalysisLists } from '#renderer/model/repositories/landBelow.ts'

import { type Commit, type RecordList, withRecord } from '../commitWork.ts'

interface Edits<Kind extends string, Kept, Patch> {
  readonly kind: Kind
  readonly record: Kept
  /** Answers whether the changes landed: only then does the editor close. */
  readonly onSave: (patch: Patch) => boolean
}

/** A record that is open in the editor, with the way back. */
export type Editing =
  | Edits<'cause', Cause, Parameters<typeof updateCause>[2]>
  | Edits<'experiment', Experiment, Parameters<typeof updateExperiment>[2]>
  | Edits<'observation', Observation, Parameters<typeof updateObservation>[2]>
  | Edits<'solution', Solution, Parameters<typeof updateSolution>[2]>

type Selected =
  | { readonly kind: 'cause'; readonly cause: Cause }
  | { readonly kind: 'experiment'; readonly experiment: Experiment }
  | { readonly kind: 'observation'; readonly observation: Observation }
  | { readonly kind: 'solution'; readonly solution: Solution }
  | { readonly kind: 'below' | 'causeBelow' | 'experimentBelow' | 'solutionBelow' }

/** Opens the selected record for writing. Those of a scope below are written in their own scope. */
export function editingOf(selected: Selected, commit: Commit): Editing | undefined {
  const saving =
    <L extends RecordList, Patch>(
      list: L,
      id: string,
      update: (held: AnalysisLists[L], id: string, patch: Patch) => AnalysisLists[L],
    ) =>
    (patch: Patch) =>
      commit(withRecord(list, id, (held) => update(held, id, patch)))

  switch (selected.kind) {
    case 'observation': {
      const { kind, observation: record } = selected
      return { kind, record, onSave: saving('observations', record.id, updateObservation) }
    }
    case 'cause': {
      const { kind, cause: record } = selected
      return { kind, record, onSave: saving('causes', record.id, updateCause) }
    }
    case 'solution': {
      const { kind, solution: record } = selected
      return { kind, record, onSave: saving('solutions', record.id, updateSolution) }
    }
    case 'experiment': {
      const { kind, experiment: record } = selected
      return { kind, record, onSave: saving('experiments', record.id, updateExperiment) }
    }
    default:
      return undefined
  }
}
