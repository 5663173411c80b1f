import { useMemo } from 'react'

import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import type { KeyStripValue } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { today } from '#renderer/model/kinds/storedDays.ts'
import type { StoredModel } from '#renderer/model/kinds/workingModel.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL, STATUS_MARK } from '../cards/aspectStatuses.ts'
import { marksShown } from '../cards/marksShown.ts'
import { KeyPanel } from './KeyPanel.tsx'

interface BoardKeyProps {
  readonly model: StoredModel
  readonly diagram: StoredDiagram
}

/** What the status marks on a landscape's cards mean. */
export function BoardKey({ model, diagram }: BoardKeyProps) {
  const { t } = useStrings()
  const day = diagram.asOf ?? today()
  const marks = useMemo(() => marksShown(model, diagram, day), [model, diagram, day])
  if (marks.columns.length === 0) return null
  return (
    <KeyPanel>
      <KeyStrip foldable all testId="board-key" {...statusKey(marks, t)} />
    </KeyPanel>
  )
}

/** What a key says of the status marks. */
export function statusKey({ columns, statuses }: ReturnType<typeof marksShown>, t: Translate) {
  return {
    values: statuses.map((status): KeyStripValue => ({
      id: status,
      label: t(ASPECT_STATUS_LABEL[status]),
      mark: STATUS_MARK[status],
    })),
    note:
      columns.length > 0
        ? t('board.keyColumns', { columns: columns.map(({ label }) => label).join(', ') })
        : undefined,
  }
}
