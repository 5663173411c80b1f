import { memo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { SearchHit } from '#renderer/model/search/ranking.ts'

import { rolesText } from '../people/personWords.ts'
import type { FoundGroup, FoundRow, PaletteLine } from './foundGroups.ts'
import { type HitFacts, useHitFacts } from './useHitFacts.ts'

interface FoundRowsProps {
  readonly groups: readonly FoundGroup[]
  /** The place of the active row among all rows. */
  readonly active: number
}

/** What was found, group by group. The field above keeps the focus and says which row is active. */
export function FoundRows({ groups, active }: FoundRowsProps) {
  const factsOf = useHitFacts()
  return groups.map(({ id, heading, from, rows }) => {
    const headingId = `bk-gsearch-kind-${from}`
    return (
      <div key={id} role="group" aria-labelledby={headingId}>
        <div role="presentation" id={headingId}>
          {heading}
        </div>
        {rows.map((row, at) => (
          <Row key={row.key} row={row} at={from + at} isActive={from + at === active} factsOf={factsOf} />
        ))}
      </div>
    )
  })
}

export const optionId = (at: number) => `bk-gsearch-option-${at}`

interface RowProps {
  readonly row: FoundRow
  readonly at: number
  readonly isActive: boolean
  readonly factsOf: (hit: SearchHit) => HitFacts
}

/** Drawn again only as it becomes the active row or no longer is, however many others there are. */
const Row = memo(function Row({ row, at, isActive, factsOf }: RowProps) {
  return (
    <div
      id={optionId(at)}
      role="option"
      aria-selected={isActive}
      data-at={at}
      data-record={'hit' in row || undefined}
      data-action={'all' in row || undefined}
    >
      <RowWords row={row} factsOf={factsOf} />
    </div>
  )
})

function RowWords({ row, factsOf }: Pick<RowProps, 'factsOf' | 'row'>) {
  const { t } = useStrings()
  if ('hit' in row) return <HitWords label={row.hit.label} facts={factsOf(row.hit)} />
  if ('line' in row) return <LineWords line={row.line} />
  return <b>{t('gsearch.showAll', { count: row.count })}</b>
}

function LineWords({ line: { label, hint, keys } }: { readonly line: PaletteLine }) {
  return (
    <>
      <b>{label}</b> {hint && <span>{hint}</span>} {keys && <kbd className="kit-frame__kbd">{keys}</kbd>}
    </>
  )
}

interface HitWordsProps {
  readonly label: string | undefined
  readonly facts: HitFacts
}

function HitWords({ label, facts }: HitWordsProps) {
  const { t } = useStrings()
  const { title, chip, scope, roles, about, detail, snippet } = facts
  const more = [roles.length > 0 && rolesText(roles, t), scope, about, detail, snippet].filter(Boolean)
  return (
    <>
      <span>
        {label && <span className="kit-code">{label} </span>}
        <b>{title}</b> {chip && <small>{chip}</small>}
      </span>
      {more.length > 0 && <p>{more.join(' · ')}</p>}
    </>
  )
}
