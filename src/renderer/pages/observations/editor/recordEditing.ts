import { updateCause } from '#renderer/model/analysis/causes.ts'
import { updateExperiment } from '#renderer/model/analysis/experiments.ts'
import { updateObservation } from '#renderer/model/analysis/observations.ts'
import { updateSolution } from '#renderer/model/analysis/solutions.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Experiment } from '#renderer/model/kinds/experiment.ts'
import type { Observation } from '#renderer/model/kinds/observation.ts'
import type { Solution } from '#renderer/model/kinds/solution.ts'
import { mergeDraft } from '#renderer/model/lists/mergeDraft.ts'
import type { AnalysisLists } from '#renderer/model/repositories/analysisLists.ts'

import { type Commit, type RecordList, withRecord } from '../commitWork.ts'
import type { HeldRecord } from '../readers/selectedRecord.ts'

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

export type EditingOf<Kind extends Editing['kind']> = Extract<Editing, { readonly kind: Kind }>

interface Fields {
  readonly [field: string]: unknown
}

/** Somebody else may have written other entries of the same list. */
const ENTRIES = {
  about: (id: unknown) => String(id),
  attempts: (attempt: unknown) => JSON.stringify(attempt),
  validatedWith: (name: unknown) => String(name),
}

/**
 * Opens the selected record for writing. Those of a scope below are written in their own scope. Where somebody else
 * wrote other words meanwhile, the person is told, and the next save puts their own in place.
 */
export function editingOf(held: HeldRecord, commit: Commit): Editing | undefined {
  const saving = <L extends RecordList, Patch extends object>(
    list: L,
    id: string,
    update: (list: AnalysisLists[L], id: string, patch: Patch) => AnalysisLists[L],
  ) => {
    let known: Fields = { ...held.record }
    return (patch: Patch) =>
      commit((lists) => {
        const now = lists[list].find((each) => each.id === id)
        if (!now) return undefined
        const theirs: Fields = { ...now }
        const draft = { ...known, ...patch }
        const { record, clashes } = mergeDraft({ started: known, draft, now: theirs, entries: ENTRIES })
        if (clashes.length > 0) {
          // Only there do the person's words take the place of the others' at the next save.
          known = { ...known, ...Object.fromEntries(clashes.map((field) => [field, theirs[field]])) }
          return { refused: 'kit.draft.changedMeanwhile' }
        }
        const changed = Object.fromEntries(Object.keys(patch).map((field) => [field, record[field]])) as Patch
        return withRecord(list, id, (records) => update(records, id, changed))(lists)
      })
  }

  if (held.scope !== undefined) return undefined
  const { id } = held.record
  switch (held.kind) {
    case 'observation':
      return { ...held, onSave: saving('observations', id, updateObservation) }
    case 'cause':
      return { ...held, onSave: saving('causes', id, updateCause) }
    case 'solution':
      return { ...held, onSave: saving('solutions', id, updateSolution) }
    case 'experiment':
      return { ...held, onSave: saving('experiments', id, updateExperiment) }
  }
}
