/*
 * Assembles the props of the filter bar from the filters, the view and the columns that a stage
 * holds. The bar keeps nothing of its own here: what it shows is derived from `looked`, and its
 * callbacks write back through `setFilters`, `show` and `setColumns`.
 */
import type { FilterWordsProps } from '#renderer/kit/list/FilterWords.tsx'

import type { StagePlace } from '../opening/useOpening.ts'
import type { RecordWords } from '../readers/readerContext.ts'
import { rowsShown } from '../stages/stageGroups.ts'
import { observationColumns } from '../stages/stageRows.tsx'
import type { LookedAt } from '../useStageView.ts'
import { chosenIn, filterChips, filterFields, withChosen } from './filterFields.ts'
import { FilterRow } from './FilterRow.tsx'

/** What narrows a stage, as the bar over its records shows it. */
export function stageFilter(
  looked: LookedAt,
  { t, elementName }: RecordWords,
  { stage, lens }: Pick<StagePlace, 'lens' | 'stage'>,
): FilterWordsProps {
  const { filters: held, paths, shown, show, columns, setColumns, view } = looked
  const { filters, setFilters, result, aboutSeen } = held
  // Only hidden scopes among `paths` count: with `a` and `b` switched off but only `a` in `paths`,
  // this is 1.
  const scopesOff = paths.filter((path) => filters.scopesOff.includes(path)).length
  return {
    find: filters.search,
    findLabel: t('observation.findEvery'),
    onFind: (search) => setFilters((now) => ({ ...now, search })),
    fields: filterFields(
      aboutSeen.map((value) => ({ value, label: elementName(value) })),
      t,
    ),
    filters: chosenIn(filters, shown),
    // `show` is held apart from the filters, so one choice takes two calls; a cleared field
    // arrives as undefined and becomes an empty list.
    onFilters(chosen) {
      setFilters((now) => withChosen(now, chosen))
      show(chosen['show'] ?? [])
    },
    filterExtra: <FilterRow held={held} scopes={paths} />,
    words: filterChips(filters, scopesOff, setFilters, t),
    // Resets what `filterChips` shows as words. The search, tones, owner and elements stay as they
    // are.
    onClear: () => setFilters((now) => ({ ...now, observations: '', causes: '', roots: '', scopesOff: [] })),
    ...(result.filtering && {
      shown: lens === 'list' ? rowsShown(stage, view) : { count: result.shown, total: result.total },
    }),
    ...(stage === 'register' && {
      columns: observationColumns(t),
      shownColumns: columns,
      onColumns: setColumns,
    }),
  }
}
