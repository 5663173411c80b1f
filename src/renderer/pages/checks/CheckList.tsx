import { useEffect, useEffectEvent } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FilterWords } from '#renderer/kit/list/FilterWords.tsx'
import { List } from '#renderer/kit/list/List.tsx'
import { useDensity } from '#renderer/kit/list/listDensity.ts'
import type { ListRow } from '#renderer/kit/list/listRows.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { CHECK_WEIGHT_LABEL } from '#renderer/model/checks/checkLabels.ts'
import type { CheckRow } from '#renderer/model/findings/checksByCategory.ts'
import {
  standingOf,
  WORK_GROUPS,
  type WorkSection,
  workSections,
} from '#renderer/model/findings/workSections.ts'
import { toggled } from '#renderer/model/lists/toggled.ts'
import type { HomeChecks } from '#renderer/records/findings/useHomeChecks.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import { useSessionSet } from '#renderer/shell/folds/useSessionSet.ts'
import { usePlace } from '#renderer/shell/frame/usePlace.ts'
import { usePlaceListView } from '#renderer/shell/places/usePlaceListView.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { sectionLabel } from './checkWords.ts'

/** Folded until the person opens them: nothing in them has to be done. */
const FOLDED_AT_FIRST = ['note', 'nothing', 'notCounted']
/** The filter field under which the place keeps the grouping. */
const WORK_FIELD = 'by'

interface CheckListProps {
  readonly checks: HomeChecks
  readonly current: CheckRow | undefined
  readonly onPick: (row: CheckRow) => void
}

export function CheckList({ checks, current, onPick }: CheckListProps) {
  const { t } = useStrings()
  const [density, onDensity] = useDensity()
  const [view, setView] = usePlaceListView()
  const group = view.filters[WORK_FIELD]?.[0] ?? 'weight'
  const { categories, counts } = checks
  const sections = workSections(categories, group)
  const folds = useFolds(current)
  const isAllAsked = categories.every(({ rows }) => rows.every(({ counted }) => counted))
  const hasNoFix = isAllAsked && counts.fix === 0 && counts.review + counts.note > 0

  const rowsById = new Map(
    sections.flatMap((section) => section.rows.map((row) => [rowId(section, row), row] as const)),
  )
  const selected = [...rowsById].find(([, { key }]) => key === current?.key)?.[0]
  const nameOfScope = useScopeNames()
  return (
    <div className="checks__list">
      <FilterWords
        noFind
        dataGuide="checks.weight"
        groups={WORK_GROUPS.map((id) => ({ id, label: t(GROUP_LABEL[id]) }))}
        group={group === 'none' ? null : group}
        onGroup={(next) => setView({ ...view, filters: { ...view.filters, [WORK_FIELD]: [next ?? 'none'] } })}
        density={density}
        onDensity={onDensity}
      />
      {hasNoFix && (
        <p className="checks__no-fix">
          <Mark kind="agree" /> <strong>{t('checks.noFixTitle')}</strong> {t('checks.noFixBody')}
        </p>
      )}
      <List
        wrap
        label={t('checks.title')}
        rowGuide="checks.row"
        groups={sections.map((section) => ({
          id: section.id,
          label: sectionLabel(section, nameOfScope, t),
          count: section.count,
          rows: section.rows.map((row) => listRow(section, row, t)),
        }))}
        folded={folds.folded}
        onFold={folds.onFold}
        selectedId={selected}
        onOpen={(id) => {
          const row = rowsById.get(id)
          if (row) onPick(row)
        }}
      />
    </div>
  )
}

const GROUP_LABEL = {
  weight: 'checks.group.weight',
  category: 'checks.group.category',
  scope: 'checks.group.scope',
} as const satisfies Readonly<Record<(typeof WORK_GROUPS)[number], string>>

/** A check may stand in several scopes. */
const rowId = ({ kind, scope }: WorkSection, { key }: CheckRow) =>
  kind === 'scope' ? `${key} ${scope}` : key

function listRow(section: WorkSection, row: CheckRow, t: Translate): ListRow {
  const { entry, shown } = row
  return {
    id: rowId(section, row),
    text: t(entry.name),
    mark: <Mark kind={entry.weight} label={t(CHECK_WEIGHT_LABEL[entry.weight].name)} />,
    note: figure(row, t),
    state: shown.length === 0 ? 'quiet' : undefined,
    attributes: { 'data-check': row.key },
  }
}

function figure(row: CheckRow, t: Translate): string {
  if (!row.counted) return ''
  const isAccepted = standingOf(row) === 'accepted'
  return isAccepted ? t('checks.acceptedShort', { count: row.marked.length }) : String(row.shown.length)
}

/** What the person unfolded stays so while the window is open. The check that is picked always shows. */
function useFolds(current: CheckRow | undefined) {
  const { scope } = usePlace()
  const [unfolded, unfold] = useSessionSet(`checks\0${scope}`)
  const standing = current && standingOf(current)

  const isFolded = (section: string) => FOLDED_AT_FIRST.includes(section) !== unfolded.has(section)
  const turn = (section: string) => unfold(toggled(unfolded, section))
  const reveal = useEffectEvent(() => {
    if (standing !== undefined && isFolded(standing)) turn(standing)
  })
  useEffect(() => reveal(), [current?.key])

  return {
    folded: new Set([...FOLDED_AT_FIRST, ...unfolded].filter(isFolded)),
    onFold: turn,
  }
}
