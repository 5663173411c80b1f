/*
 * Describes the file of check marks, whose rows have no id of their own: checkMarkId makes one
 * from the mark.
 */
import { type CheckMark, checkMarkId } from '#renderer/model/kinds/checkMark.ts'

import { CHECK_MARKS_FILE } from '../layout.ts'
import type { ListForm } from './listForm.ts'
import { filledText, or, rowOf, text } from './readers.ts'

/**
 * Two marks with the same check and key are one, whatever their days, and the first counts. A
 * missing day becomes empty text and does not cost the row.
 */
export const CHECK_MARK_LIST: ListForm<CheckMark> = {
  path: CHECK_MARKS_FILE,
  read: rowOf<CheckMark>({ check: filledText, key: text, on: or(text, ''), reason: text }, ['check', 'key']),
  idOf: checkMarkId,
}
