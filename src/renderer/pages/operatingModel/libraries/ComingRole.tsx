import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { letterCounts } from '../matrix/dutyWords.ts'
import { useOperating } from '../operatingParts.ts'
import { useChoosing } from './choosing.ts'
import { ComingEntry, Reuse } from './ComingEntry.tsx'
import type { ComingRow } from './comingIn.ts'

interface ComingRoleProps {
  readonly row: ComingRow & { readonly kind: 'role' }
}

export function ComingRole({ row }: ComingRoleProps) {
  const { t } = useStrings()
  const { roles } = useOperating().model
  const { made } = useChoosing().coming
  const duties = row.item.duties.filter(({ responsibility }) =>
    made.some(({ entry }) => entry === responsibility),
  )
  return (
    <ComingEntry row={row}>
      {roles.length > 0 && <Reuse row={row} />}
      {row.fate === 'reused' && (
        <small>
          {duties.length === 0
            ? t('operating.lettersNone')
            : t('operating.lettersCome', { letters: letterCounts(duties) })}
        </small>
      )}
    </ComingEntry>
  )
}
