/*
 * Builds the two groups of actions for an experiment: moves, which change its outcome, and
 * actions, which edit or delete it. Moves go to the lifecycle and deletion to a request, so
 * nothing is written here directly.
 */
import { experimentMoveActions } from '../../lifecycle/experimentActions.tsx'
import { deleteAction, editAction, type RecordAction } from '../../lifecycle/recordAction.tsx'
import type { RecordSteps, RecordWords } from '../readerContext.ts'
import { type HeldOf, keyOf } from '../selectedRecord.ts'

/** The moves of an experiment stand apart from what else can be done with it. */
export function experimentBar(
  held: HeldOf<'experiment'>,
  reader: RecordSteps & RecordWords,
): { readonly moves: RecordAction[]; readonly actions: RecordAction[] } {
  const { record, scope } = held
  const { t, ask, edit, lifecycle, readOnly } = reader
  // Both groups are empty for an experiment from another scope, even where the reader could
  // otherwise change things.
  if (readOnly || scope !== undefined) return { moves: [], actions: [] }
  return {
    moves: experimentMoveActions(record.outcome, t, (to) => lifecycle.moveExperiment(record, to)),
    actions: [
      ...(edit
        ? [editAction({ tip: 'solution.tipExperimentEdit', t, onClick: () => edit(keyOf(held)) })]
        : []),
      deleteAction({
        tip: 'solution.tipDeleteExperiment',
        t,
        onClick: () => ask.remove('experiment', record.id),
      }),
    ],
  }
}
