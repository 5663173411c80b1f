/*
 * Works out what may be done with an observation and builds its actions. The shared rights cover
 * the ordinary ones, while editing and restoring are added at the end under conditions of their
 * own. Direct changes are committed to the list of observations; the rest opens a request, a link
 * dialog or a lifecycle step.
 */
import { setArchived, setNoted } from '#renderer/model/analysis/observations.ts'
import { isArchived, isNoted } from '#renderer/model/analysis/observationStates.ts'

import { changeIn, withRecord } from '../../commitWork.ts'
import { observationActions } from '../../lifecycle/observationActions.tsx'
import { editAction, type RecordAction, restoreAction } from '../../lifecycle/recordAction.tsx'
import { explaining } from '../../opening/recordLinks.ts'
import type { ReaderContext } from '../readerContext.ts'
import { type HeldOf, keyOf } from '../selectedRecord.ts'

/** What a person may do with an observation. */
export function observationRights({ record, scope }: HeldOf<'observation'>, reader: ReaderContext) {
  const { readOnly, changeBelow, observationAway } = reader
  // Being archived or merged away each takes all three rights. An observation from a scope below
  // can still stand without being own, and it takes additions only if changeBelow is there.
  const stands = !readOnly && !isArchived(record) && !observationAway(record, scope)
  return {
    stands,
    own: stands && scope === undefined,
    mayAdd: stands && (scope === undefined || !!changeBelow),
  }
}

export function observationBar(held: HeldOf<'observation'>, reader: ReaderContext): RecordAction[] {
  const { record, scope } = held
  const { id } = record
  const { here, t, today, ask, commit, openLink, nameOfScope } = reader
  const { stands, own, mayAdd } = observationRights(held, reader)
  // Binds the record and its scope, so that a caller gives only the change to the list, and it
  // lands where the observation lives.
  const change = (work: Parameters<typeof withRecord<'observations'>>[2]) =>
    void changeIn(reader, scope, withRecord('observations', id, work))

  const actions = observationActions({
    own,
    mayAdd,
    noted: isNoted(record),
    explained: explaining(reader, id, scope).length > 0,
    scope: scope === undefined ? t('observation.thisScope') : nameOfScope(scope),
    t,
    onSeenAgain: () => reader.lifecycle.seeAgain(record, scope),
    onLink: openLink && (() => openLink({ mode: 'cause', id, ...(scope !== undefined && { scope }) })),
    onNote: () => ask.note(record, scope),
    // Taking the note back needs no further question, so it is applied at once with today's date,
    // whereas setting it goes through a request.
    onUnnote: () => change((list) => setNoted(list, id, false, today)),
    onMerge:
      stands && ask.merge ? () => ask.merge?.('observation', [{ scope: scope ?? here, id }]) : undefined,
    onMove: ask.move && (() => ask.move?.(id)),
    onArchive: () => ask.archive(id),
    onDelete: () => ask.remove('observation', id),
  })
  // Pushed last, so it follows the shared actions. It can never appear beside restoring, because
  // own rules out an archived observation.
  if (own && reader.edit) {
    actions.push(editAction({ tip: 'observation.tipEdit', t, onClick: () => reader.edit?.(keyOf(held)) }))
  }
  // An archived observation has no rights left, so own cannot be used here. The rest of that test,
  // not read-only and no scope, is spelled out instead.
  if (isArchived(record) && !reader.readOnly && scope === undefined) {
    actions.push(
      restoreAction({
        tip: 'observation.tipRestore',
        t,
        onClick: () =>
          void commit(withRecord('observations', id, (list) => setArchived(list, id, false, today))),
        testId: 'observation-restore',
      }),
    )
  }
  return actions
}
