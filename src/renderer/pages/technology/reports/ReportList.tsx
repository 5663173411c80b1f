import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { List } from '#renderer/kit/list/List.tsx'
import type { ListColumn, ListRow } from '#renderer/kit/list/listRows.ts'
import { Section } from '#renderer/kit/pages/Section.tsx'

/** More are drawn once the person asks. */
const FIRST_ROWS = 25

interface ReportListProps {
  readonly title: string
  readonly itemLabel: string
  readonly columns: readonly ListColumn[]
  readonly rows: readonly ListRow[]
  readonly empty: string
  readonly onOpen?: ((row: string) => void) | undefined
}

export function ReportList({ title, itemLabel, columns, rows, empty, onOpen }: ReportListProps) {
  const { t } = useStrings()
  const [isWhole, setIsWhole] = useState(false)
  const shown = isWhole ? rows : rows.slice(0, FIRST_ROWS)
  return (
    <Section title={title}>
      <List
        wrap
        density="compact"
        label={title}
        itemLabel={itemLabel}
        columns={columns}
        groups={[{ id: '', label: '', rows: shown }]}
        empty={<p>{empty}</p>}
        onOpen={onOpen}
      />
      {shown.length < rows.length && (
        <Button size="small" onClick={() => setIsWhole(true)}>
          {t('technology.showRest', { count: rows.length - shown.length })}
        </Button>
      )}
    </Section>
  )
}
