/*
 * Chooses the actions offered for a solution that is being read. Read-only readers and records of
 * another scope get none, a dropped solution can only be restored, and a live one gets the usual
 * actions with editing at the end. Restoring commits straight from here, while the other steps are
 * handed to `ask` or `edit`.
 */
import { isLive, mayAddress, mayPlanExperiment, restoreSolution } from '#renderer/model/analysis/solutions.ts'

import { withRecord } from '../../commitWork.ts'
import { editAction, type RecordAction, restoreAction } from '../../lifecycle/recordAction.tsx'
import { solutionActions } from '../../lifecycle/solutionActions.tsx'
import type { RecordSteps, RecordWords } from '../readerContext.ts'
import { type HeldOf, keyOf } from '../selectedRecord.ts'

export function solutionBar(held: HeldOf<'solution'>, reader: RecordSteps & RecordWords): RecordAction[] {
  const { record, scope } = held
  const { id } = record
  const { t, today, ask, commit, readOnly } = reader
  if (readOnly || scope !== undefined) return []
  if (!isLive(record)) {
    const restore = withRecord('solutions', id, (list) => restoreSolution(list, id, today))
    return [
      restoreAction({
        tip: 'solution.tipRestore',
        t,
        onClick: () => void commit(restore),
        testId: 'solution-restore',
      }),
    ]
  }
  // `canEdit` can be a plain `true`, as the returns above have already dealt with read-only and
  // dropped records.
  const actions = solutionActions({
    canEdit: true,
    mayAddress: mayAddress(record),
    mayPlan: mayPlanExperiment(record),
    mayDrop: record.state !== 'adopted',
    t,
    onAddress: () => ask.address(record),
    onPlanExperiment: () => ask.plan(record),
    onDrop: () => ask.drop(record),
    onDelete: () => ask.remove('solution', id),
  })
  if (!reader.edit) return actions
  // The `?.` is needed although `edit` was just checked, because the type checker does not carry
  // that check into a callback.
  return [...actions, editAction({ tip: 'solution.tipEdit', t, onClick: () => reader.edit?.(keyOf(held)) })]
}
