/*
 * Reads the citations that lie in one file for each citing record. The record comes from the
 * file's name through citingOf and is put back on every row by read, so that the rows need not
 * repeat it.
 */
import type { Citation } from '#renderer/model/kinds/citation.ts'
import type { PrincipleReference } from '#renderer/model/kinds/principle.ts'
import type { RecordReference } from '#renderer/model/kinds/recordReference.ts'
import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { CITATION_STANCES } from '#shared/vocabulary.ts'

import { CITATIONS_FOLDER, citingOf } from '../layout.ts'
import { count, filledText, oneOf, or, rowOf, text } from './readers.ts'
import type { ThreadForm } from './threadForm.ts'

const citationOf = rowOf<Omit<Citation, 'about'>>(
  {
    id: filledText,
    principle: rowOf<PrincipleReference>({ scope: or(text, ROOT_SCOPE), id: filledText }, ['id']),
    // An aspect of 0 counts as none and is left out, without losing the citation.
    aspect: (value) => count(value) || undefined,
    stance: oneOf(CITATION_STANCES),
    reason: filledText,
    // Text that is not a day, such as 'today', gives nothing here, and as the day is required the
    // whole row goes with it.
    on: (value) => (isDay(value) ? value : undefined),
  },
  ['id', 'principle', 'stance', 'on'],
)

export const CITATION_THREADS: ThreadForm<Citation> = {
  folder: CITATIONS_FOLDER,
  recordOf: citingOf,
  // A row that cannot be read stays undefined, and is not turned into a record that holds only
  // what it is about.
  read(row, about: RecordReference) {
    const citation = citationOf(row)
    return citation && { ...citation, about }
  },
}
