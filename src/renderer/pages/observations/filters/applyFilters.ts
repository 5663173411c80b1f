import { matchesQuery } from '#renderer/model/lists/searchStems.ts'
import type { ObservationFilters } from '#renderer/shell/preferences/savedFilters.ts'

import { type PictureLink, reached } from '../analysis/pictureLinks.ts'
import type { FilterRecord } from './filterRecords.ts'

export const NO_FILTERS: ObservationFilters = {
  scopesOff: [],
  observations: '',
  causes: '',
  roots: '',
  search: '',
  tonesOff: [],
  mine: false,
}

export interface FilterResult {
  readonly visible: ReadonlySet<string>
  /** What a search found itself, beside what hangs on it. */
  readonly matched: ReadonlySet<string>
  readonly filtering: boolean
  readonly shown: number
  readonly total: number
}

export type FilterText = 'causes' | 'observations' | 'roots' | 'search'

interface TextRule {
  readonly field: FilterText
  /** Absent is every kind. */
  readonly kind?: FilterRecord['kind']
  /** Also keeps what leads to a record that was found. */
  readonly keepsAhead: boolean
}

const RULES: readonly TextRule[] = [
  { field: 'observations', kind: 'observation', keepsAhead: false },
  { field: 'causes', kind: 'cause', keepsAhead: true },
  { field: 'roots', kind: 'root', keepsAhead: true },
  { field: 'search', keepsAhead: true },
]

type Way = Pick<PictureLink, 'from' | 'to'>

/** Keeps what the filters ask for with the records that links join to it, so that no chain breaks in its middle. */
export function applyFilters(
  records: readonly FilterRecord[],
  links: readonly Way[],
  filters: ObservationFilters,
): FilterResult {
  const off = new Set(filters.scopesOff)
  const pool = records.filter(({ scope }) => !off.has(scope))
  const inPool = new Set(pool.map(({ key }) => key))
  const behind = links.filter(({ from, to }) => inPool.has(from) && inPool.has(to))
  const ahead = behind.map(({ from, to }) => ({ from: to, to: from }))

  const matched = new Set<string>()
  const kept: ReadonlySet<string>[] = []
  for (const { field, kind, keepsAhead } of RULES) {
    const query = filters[field].trim()
    if (query === '') continue
    const found = pool
      .filter((record) => (kind === undefined || record.kind === kind) && matchesQuery(query, record.text))
      .map(({ key }) => key)
    for (const key of found) matched.add(key)
    kept.push(new Set([...reached(found, behind), ...(keepsAhead ? reached(found, ahead) : [])]))
  }
  if (filters.tonesOff.length > 0 || filters.mine || filters.about) {
    kept.push(toneKeeps(pool, behind, filters))
  }

  const visible = new Set([...inPool].filter((key) => kept.every((each) => each.has(key))))
  return {
    visible,
    matched,
    filtering: kept.length > 0 || pool.length < records.length,
    shown: records.filter(({ key, counted }) => counted && visible.has(key)).length,
    total: records.filter(({ counted }) => counted).length,
  }
}

/** Leaves out hidden observations, with whatever lies behind them alone. */
function toneKeeps(
  pool: readonly FilterRecord[],
  behind: readonly Way[],
  { tonesOff, mine, about }: ObservationFilters,
): ReadonlySet<string> {
  const shows = (record: FilterRecord) =>
    !tonesOff.includes(record.tone ?? 'neutral') &&
    (!mine || record.mine === true) &&
    (!about || about.some((id) => record.about?.includes(id)))
  const seen = pool.filter(({ kind }) => kind === 'observation')
  const behindThose = (isShown: boolean) =>
    reached(
      seen.filter((record) => shows(record) === isShown).map(({ key }) => key),
      behind,
    )
  const [keeps, drops] = [behindThose(true), behindThose(false)]
  return new Set(pool.map(({ key }) => key).filter((key) => keeps.has(key) || !drops.has(key)))
}

/** How many filters narrow the scopes that are looked at. */
export function activeFilters(filters: ObservationFilters, scopes: readonly string[]): number {
  return [
    ...RULES.map(({ field }) => filters[field].trim() !== ''),
    scopes.some((scope) => filters.scopesOff.includes(scope)),
    filters.tonesOff.length > 0,
    filters.mine,
    filters.about !== undefined,
  ].filter(Boolean).length
}
