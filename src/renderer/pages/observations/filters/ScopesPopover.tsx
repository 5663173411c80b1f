import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { onOff } from '#renderer/kit/list/filterChoices.ts'
import { FilterSet, FilterTick } from '#renderer/kit/list/FilterFields.tsx'
import { FilterPop } from '#renderer/kit/list/FilterPop.tsx'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { matchesQuery } from '#renderer/model/lists/searchStems.ts'

import { useReader } from '../readers/readerContext.ts'

interface ScopesPopoverProps {
  /** The paths that are looked at, that of the open scope first. */
  readonly scopes: readonly string[]
  readonly off: readonly string[]
  readonly onChange: (off: readonly string[]) => void
}

/** Chooses the scopes whose records show. */
export function ScopesPopover({ scopes, off, onChange }: ScopesPopoverProps) {
  const { t } = useStrings()
  const { here, nameOfScope } = useReader()
  const [query, find] = useState('')
  const listed = scopes.filter((path) => matchesQuery(query, [nameOfScope(path), path]))
  const on = scopes.filter((path) => !off.includes(path)).length
  const label = t('observation.filterScopes')
  return (
    <FilterPop
      name={t('observation.filterScopesTip')}
      face={`${label} · ${t('observation.filterScopesOn', { on, total: scopes.length })}`}
      on={on < scopes.length}
    >
      <FindField fill label={t('observation.filterScopesFind')} value={query} onChange={find} />
      <FilterSet legend={label}>
        {listed.length === 0 && <p>{t('observation.filterScopesNone')}</p>}
        {listed.map((path) => {
          const where = path === here ? 'observation.filterScopeHere' : 'observation.filterScopeLocal'
          return (
            <FilterTick
              key={path}
              label={`${nameOfScope(path)} (${t(where)})`}
              checked={!off.includes(path)}
              onChange={(shows) => onChange(onOff(off, path, !shows))}
            />
          )
        })}
      </FilterSet>
      <div className="obs-filter__acts">
        <Button size="small" onClick={() => onChange([])}>
          {t('observation.filterScopesAll')}
        </Button>
        <Button size="small" onClick={() => onChange(scopes.filter((path) => path !== here))}>
          {t('observation.filterScopesOnly')}
        </Button>
      </div>
    </FilterPop>
  )
}
