import './filters.css'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { activeFilters } from './applyFilters.ts'
import { TEXT_FIELDS } from './filterFields.ts'
import { SavedFiltersPopover } from './SavedFiltersPopover.tsx'
import { ScopesPopover } from './ScopesPopover.tsx'
import type { RecordFilters } from './useRecordFilters.ts'

interface FilterRowProps {
  readonly held: RecordFilters
  /** The paths that are looked at, that of the open scope first. */
  readonly scopes: readonly string[]
}

const MINE_SAID = {
  nobody: 'observation.mineNobody',
  noEntry: 'observation.mineNoEntry',
  counts: 'observation.mineCounts',
} as const

/** The filters that are no choice among few. */
export function FilterRow({ held, scopes }: FilterRowProps) {
  const { t } = useStrings()
  const { filters, setFilters, mineSays } = held
  return (
    <search className="obs-filter" aria-label={t('observation.filters')} data-guide="observations.filterRow">
      {mineSays && <p>{t(MINE_SAID[mineSays])}</p>}
      {(Object.keys(TEXT_FIELDS) as (keyof typeof TEXT_FIELDS)[]).map((field) => (
        <TextField
          key={field}
          label={t(TEXT_FIELDS[field].label)}
          placeholder={t(TEXT_FIELDS[field].example)}
          value={filters[field]}
          onChange={(query) => setFilters((now) => ({ ...now, [field]: query }))}
        />
      ))}
      <div className="obs-filter__acts">
        {scopes.length > 1 && (
          <ScopesPopover
            scopes={scopes}
            off={filters.scopesOff}
            onChange={(scopesOff) => setFilters((now) => ({ ...now, scopesOff }))}
          />
        )}
        <SavedFiltersPopover
          filters={filters}
          canSave={activeFilters(filters, scopes) > 0}
          scopes={scopes}
          onRecall={(saved) => setFilters(() => saved)}
        />
      </div>
    </search>
  )
}
