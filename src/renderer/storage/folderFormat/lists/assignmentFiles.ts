/*
 * Describes the file of role assignments as a set of nested row readers, which listIn runs over
 * each row. The second argument of rowOf names the fields without which a row is dropped.
 */
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import type { HolderLine, LineTarget } from '#renderer/model/kinds/reportingLine.ts'
import { LINE_KINDS } from '#shared/vocabulary.ts'

import { ASSIGNMENTS_FILE } from '../layout.ts'
import { type ListForm, ownId } from './listForm.ts'
import { filledListOf, filledText, number, oneOf, rowOf, text, yes } from './readers.ts'

export const targetOf = rowOf<LineTarget>(
  { scope: text, unit: filledText, role: filledText, person: filledText },
  ['scope', 'unit', 'role'],
)
/**
 * A line needs a target that can itself be read and a kind from LINE_KINDS; its days may be
 * missing.
 */
const lineOf = rowOf<HolderLine>(
  { to: targetOf, kind: oneOf(LINE_KINDS), from: filledText, until: filledText },
  ['to', 'kind'],
)

/**
 * The person has to be a record: 'Ann' as plain text costs the whole row, since the field is
 * required. An endedByLeaving of {} is kept, because its presence says something even without a
 * day.
 */
export const ASSIGNMENT_LIST: ListForm<Assignment> = {
  path: ASSIGNMENTS_FILE,
  idOf: ownId,
  read: rowOf<Assignment>(
    {
      id: filledText,
      unitId: filledText,
      roleId: filledText,
      person: rowOf<Assignment['person']>({ person: filledText }, ['person']),
      share: number,
      from: filledText,
      until: filledText,
      acting: yes,
      reportsTo: filledListOf(lineOf),
      endedByLeaving: rowOf<NonNullable<Assignment['endedByLeaving']>>({ until: filledText }, []),
    },
    ['id', 'unitId', 'roleId', 'person'],
  ),
}
