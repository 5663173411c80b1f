import { useState } from 'react'

import { DocGlyph } from '#renderer/kit/icons/RecordIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import type { DocumentedGroup } from '#renderer/model/documents/documentedElements.ts'
import { hasDocumentation } from '#renderer/model/documents/shortDescription.ts'
import { kindLabel } from '#renderer/model/kinds/elementKinds.ts'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'

interface RecordRailProps {
  readonly groups: readonly DocumentedGroup[]
  readonly current: string
  readonly onOpen: (elementId: string) => void
}

/** The elements that are documented beside this one. */
export function RecordRail({ groups, current, onOpen }: RecordRailProps) {
  const { t } = useStrings()
  const [sought, seek] = useState('')
  const count = groups.reduce((sum, { elements }) => sum + elements.length, 0)
  const found = groups
    .map(({ kind, elements }) => ({
      id: kind,
      label: kindLabel(kind, t),
      rows: elements
        .filter(({ name }) => matchesQuery(sought, [name]))
        .map(({ id, name, description }) => ({
          id,
          text: name,
          ...(hasDocumentation(description) && {
            // Behind the name, so that all names begin in one line.
            note: (
              <span role="img" aria-label={t('doc.documented')} title={t('doc.documented')}>
                <DocGlyph />
              </span>
            ),
          }),
        })),
    }))
    .filter(({ rows }) => rows.length > 0)
  return (
    <nav className="doc-record__rail" aria-label={t('doc.neighbours')} data-testid="doc-nav">
      <FindField
        fill
        label={t(count === 1 ? 'doc.filterOne' : 'doc.filter', { count })}
        value={sought}
        onChange={seek}
      />
      <List
        wrap
        density="compact"
        label={t('doc.neighbours')}
        groups={found}
        selectedId={current}
        onOpen={(id) => id !== current && onOpen(id)}
        empty={count > 0 && <p>{t('doc.noMatch')}</p>}
      />
    </nav>
  )
}
