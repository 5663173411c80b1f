/*
 * Translation keys for each kind of record: one set names the kind in rows and fields, the other
 * words menu entries and the title of the dialog. The Record type demands an entry in both when a
 * kind is added.
 */
import type { ReferableKind } from '#renderer/model/references/referables.ts'

export const KIND_WORD: Readonly<Record<ReferableKind, string>> = {
  view: 'doc.refKindView',
  element: 'doc.refKindElement',
  principle: 'doc.refKindPrinciple',
  evaluation: 'doc.refKindEvaluation',
  decision: 'doc.refKindDecision',
  observation: 'doc.refKindObservation',
}

export const MENU_WORD: Readonly<Record<ReferableKind, string>> = {
  view: 'doc.insertView',
  element: 'doc.insertElement',
  principle: 'doc.insertPrinciple',
  evaluation: 'doc.insertEvaluation',
  decision: 'doc.insertDecision',
  observation: 'doc.insertObservation',
}
