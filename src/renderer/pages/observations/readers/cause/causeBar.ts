/*
 * Decides what can be done with a cause and builds the actions offered for it. causeRights is the
 * base, and the root toggle and the bar both draw on it, as do the link lists of the reader.
 * Changes go to the scope that holds the cause, while larger steps are handed to the reader's
 * dialogs, panels or lifecycle.
 */
import { isCauseMerged, isRootCause, updateCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel, formatCauseNumber } from '#renderer/model/analysis/labels.ts'

import { withRecord } from '../../commitWork.ts'
import { changeIn } from '../../commitWork.ts'
import { causeActions } from '../../lifecycle/causeActions.tsx'
import { editAction, type RecordAction } from '../../lifecycle/recordAction.tsx'
import { type RootToggle, rootToggle } from '../../lifecycle/rootToggle.ts'
import type { ReaderContext, RecordSteps, RecordWords } from '../readerContext.ts'
import { type HeldOf, keyOf } from '../selectedRecord.ts'

/** What a person may do with a cause. */
export function causeRights({ record, scope }: HeldOf<'cause'>, { readOnly, changeBelow }: RecordSteps) {
  // A merged cause no longer stands and so loses every right. One that stands in a scope below is
  // never own, and mayAdd holds for it only if changeBelow is there.
  const stands = !readOnly && !isCauseMerged(record)
  return {
    stands,
    own: stands && scope === undefined,
    mayAdd: stands && (scope === undefined || !!changeBelow),
  }
}

/** Makes the cause a root cause, or one no more, in its own scope. */
export function rootToggleOf(held: HeldOf<'cause'>, reader: ReaderContext): RootToggle {
  const { record, scope } = held
  const { here, work, below, explainedAbove, nameOf, nameOfScope, t } = reader
  // The toggle needs the lists of the cause's own scope. If that scope is not among those below,
  // the empty result has no onRoot, and neither the action nor its panel appears.
  const lists = scope === undefined ? work : below.find((each) => each.scope === scope)
  if (!lists) return {}
  return rootToggle(record, {
    lists,
    above: explainedAbove?.(scope ?? here).get(record.id),
    readOnly: !causeRights(held, reader).mayAdd,
    apply: (change) => changeIn(reader, scope, change),
    nameOf: (id) => nameOf(id, scope),
    nameOfScope,
    t,
  })
}

/** A root cause has nothing behind it, so none is looked for above it either. */
export function orgRefusal(
  { record, scope }: HeldOf<'cause'>,
  { nameOf, t }: RecordWords,
): string | undefined {
  // Only a root cause held from a scope below is refused; undefined means that the link may be
  // made.
  if (scope === undefined || !isRootCause(record)) return undefined
  return t('observation.orgRefused', { label: nameOf(record.id, scope) })
}

export function causeBar(held: HeldOf<'cause'>, reader: ReaderContext): RecordAction[] {
  const { record, scope } = held
  const { id, number } = record
  const { here, t, ask, below, commit, openLink, nameOfScope } = reader
  const { stands, own, mayAdd } = causeRights(held, reader)
  const root = isRootCause(record)
  const verified = record.state === 'verified'
  // Linking to a scope below makes sense only if one of them has a cause that is not a root cause.
  const hasLinkBelow = below.some(({ causes }) => causes.some((cause) => !isRootCause(cause)))
  // A cause of the open scope can link downwards ("local"), one from below only upwards ("org").
  // If it does not stand, neither is offered.
  const across = scope === undefined ? (hasLinkBelow ? (['local'] as const) : []) : (['org'] as const)

  const actions = causeActions({
    root,
    verified,
    mayAdd,
    own,
    mayPropose: own && root,
    label: causeLabel(record),
    flipped: formatCauseNumber(number, !root),
    across: stands ? across : [],
    here: nameOfScope(here),
    t,
    onLink:
      openLink &&
      ((mode) => {
        // For a root cause the request ends in the reader's refusal panel instead of the link
        // dialog.
        if (mode === 'org' && orgRefusal(held, reader)) reader.askPanel(keyOf(held), 'org')
        else openLink({ mode, id, ...(scope !== undefined && { scope }) })
      }),
    onPropose: () => ask.propose(id),
    onRoot: rootToggleOf(held, reader).onRoot && (() => reader.askPanel(keyOf(held), 'root')),
    onMerge: stands && ask.merge ? () => ask.merge?.('cause', [{ scope: scope ?? here, id }]) : undefined,
    // Taking a verification back is a plain change of state to "assumed" and is committed at once.
    // Verifying goes through the lifecycle instead.
    onVerify: () => {
      if (verified) commit(withRecord('causes', id, (list) => updateCause(list, id, { state: 'assumed' })))
      else reader.lifecycle.verify(record)
    },
    onDelete: () => ask.remove('cause', id),
  })
  if (!own || !reader.edit) return actions
  return [
    ...actions,
    editAction({ tip: 'observation.tipEditCause', t, onClick: () => reader.edit?.(keyOf(held)) }),
  ]
}
