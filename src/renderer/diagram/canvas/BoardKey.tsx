import { KeyStrip } from '#renderer/kit/keyStrip/KeyStrip.tsx'
import type { KeyStripValue } from '#renderer/kit/keyStrip/keyValues.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { ASPECT_STATUS_LABEL, STATUS_MARK } from '../cards/aspectStatuses.ts'
import { badgeLegend } from '../cards/badgeLegend.ts'
import { KeyPanel } from './KeyPanel.tsx'

/** What the status marks on a landscape's cards mean. */
export function BoardKey({ diagram }: { diagram: StoredDiagram }) {
  const { t } = useStrings()
  const { columns } = badgeLegend(diagram)
  if (columns.length === 0) return null
  return (
    <KeyPanel>
      <KeyStrip
        foldable
        all
        testId="board-key"
        values={statusValues(diagram, t)}
        note={t('board.keyColumns', { columns: columns.map(({ label }) => label).join(', ') })}
      />
    </KeyPanel>
  )
}

/** One value for each status, and one for none being set. */
export function statusValues(diagram: StoredDiagram, t: Translate): KeyStripValue[] {
  return [
    ...badgeLegend(diagram).statuses.map((status) => ({
      id: status,
      label: t(ASPECT_STATUS_LABEL[status]),
      mark: STATUS_MARK[status],
    })),
    { id: 'unset', label: t('overlay.unset'), mark: STATUS_MARK.unset },
  ]
}
