/*
 * Measures building and searching the list of referables over a large scope, each beside plainer
 * code for a similar task. One row builds the list anew in each run and searches it once; the
 * other searches a finished list for every beginning of a query.
 */
import { translator } from '#shared/words/translate.ts'
import { largeScope } from '#test/drivers/largeScope.ts'
import type { Measures } from '#test/drivers/measure.ts'

import { fromArrays } from '../kinds/workingModel.ts'
import { findReferables } from './findReferables.ts'
import { referablesIn } from './referables.ts'

const { records } = largeScope({ elements: 20_000, relations: 0, boards: 0, onABoard: 0 })
const model = fromArrays({ name: 'Sales', ...records })
const names = records.elements.map(({ name }) => name)
const none = { principles: [], blocks: [], evaluations: [] }
const referables = () => referablesIn({ model, ...none, nameOfScope: String, t: translator('en') })
const QUERY = 'application 1999'
/**
 * What the field holds after each key press: “a”, “ap” and so on, up to all 16 characters.
 */
const typed = Array.from(QUERY, (_, at) => QUERY.slice(0, at + 1))

/** The plain code copies each record once, and looks through the bare names for each letter. */
export default (): Measures => {
  // Built outside the measured functions, so that the typing row does not count the building.
  const open = referables()
  const search = (query: string) => names.filter((name) => name.toLowerCase().includes(query)).slice(0, 8)
  return {
    rows: [
      {
        what: 'begin to complete a reference over 20,000 records',
        ours: () => findReferables(referables(), 'a', 8),
        plain: () => records.elements.map((element) => ({ ...element })),
      },
      {
        what: `complete it, in ${typed.length} letters`,
        ours: () => typed.map((query) => findReferables(open, query, 8)),
        plain: () => typed.map(search),
      },
    ],
  }
}
