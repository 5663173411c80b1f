/*
 * Words the line under a library entry that tells how it relates to the organisation's model. A
 * record that already stands for the entry is looked for first, and only then the row of what is
 * about to come in.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useOperating } from '../operatingParts.ts'
import { broughtBy, rowOf, useChoosing } from './choosing.ts'
import { broughtFrom, standsFor } from './libraryLookups.ts'

/** Why an entry that nobody ticked is there or comes in. */
export function EntryNote({ entry }: { readonly entry: string }) {
  const words = useNote(entry)
  return words === undefined ? null : <p className="operating-entry-note">{words}</p>
}

function useNote(entry: string): string | undefined {
  const { t } = useStrings()
  const { model } = useOperating()
  const { coming, library, ticked } = useChoosing()
  const standing = broughtFrom(model, library, entry)
  if (standing) {
    const { name } = standing.item
    const isMade = standsFor(standing, { library: library.id, entry }) === 'made'
    return t(isMade ? 'operating.inYourModel' : 'operating.inYourModelMatched', { name })
  }
  const row = rowOf(coming, entry)
  if (row?.fate === 'reused') return t('operating.usesYour', { name: row.name })
  // Tested after the reused case, so a ticked entry still says which own record is used for it.
  if (!row || ticked.includes(entry)) return undefined
  return t('operating.comesAlong', { names: broughtBy(coming, row) })
}
