/*
 * Draws the bar over a list: the find field, the panels for filters, grouping and view, how many
 * rows are left, and a word for each active filter. Each part shows only when the props call for
 * it. All state belongs to the parent: a press calls a callback, and the bar changes when new
 * props arrive. The words are worked out once per draw and feed both the count in the filter
 * button and the row of words, so the two agree.
 */
import '../buttons/link.css'
import './filter.css'
import type { ReactNode } from 'react'

import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'
import { type FilterField, type Filters, type FilterWord, chosenWords, onOff } from './filterChoices.ts'
import { FilterFields, FilterRadios, FilterSet, FilterTick } from './FilterFields.tsx'
import { FilterPop } from './FilterPop.tsx'
import { FindField } from './FindField.tsx'
import { DENSITIES, DENSITY_LABEL, DENSITY_NAME, type ListDensity } from './listDensity.ts'

interface Choice {
  readonly id: string
  readonly label: string
}

export interface FilterWordsProps {
  find?: string | undefined
  onFind?: ((text: string) => void) | undefined
  findLabel?: string | undefined
  /**
   * The find field is there unless this is set, also when no onFind is given.
   */
  noFind?: boolean | undefined
  fields?: readonly FilterField[] | undefined
  filters?: Filters | undefined
  onFilters?: ((filters: Filters) => void) | undefined
  /** Further filters, in the same panel. */
  filterExtra?: ReactNode
  /** The words of filters that are no option fields. */
  words?: readonly FilterWord[] | undefined
  /** Told after the filters were emptied. */
  onClear?: (() => void) | undefined
  filterGuide?: string | undefined
  groups?: readonly Choice[] | undefined
  /**
   * Both null and undefined mean that the list is not grouped.
   */
  group?: string | null | undefined
  onGroup?: ((group: string | null) => void) | undefined
  columns?: readonly Choice[] | undefined
  shownColumns?: readonly string[] | undefined
  onColumns?: ((columns: readonly string[]) => void) | undefined
  density?: ListDensity | undefined
  onDensity?: ((density: ListDensity) => void) | undefined
  /**
   * Offered inside the View panel, so it shows only together with onColumns or onDensity.
   */
  onReset?: (() => void) | undefined
  /** How many rows the filters leave. */
  shown?: { readonly count: number; readonly total: number } | undefined
  /** Said while nothing is filtered away. */
  summary?: ReactNode
  actions?: ReactNode
  dataGuide?: string | undefined
}

const NOTHING = () => {}
/**
 * Made once, so that a bar without fields or filters works with the same empty value at each draw.
 */
const NO_FIELDS: readonly FilterField[] = []
const NO_FILTERS: Filters = {}

/** What narrows and orders a list. It shows the state it is given and reports each change. */
export function FilterWords(bar: FilterWordsProps) {
  const { t } = useStrings()
  const { fields = NO_FIELDS, filters = NO_FILTERS, onFilters = NOTHING, shown } = bar
  // The ids serve as keys in one row of words, so a given word must not repeat the id of another.
  const words = [...chosenWords(fields, filters, onFilters), ...(bar.words ?? [])]
  const filterName = t('kit.filter.filter')

  function clear() {
    // Hands up no filters at all instead of emptying the known fields, so values of unknown fields
    // go too. Words given by the parent are not part of the filters, and onClear lets it drop
    // those.
    onFilters({})
    bar.onClear?.()
  }

  return (
    <div className="kit-filter" data-guide={bar.dataGuide}>
      {!bar.noFind && (
        <FindField
          label={bar.findLabel ?? t('kit.filter.find')}
          value={bar.find ?? ''}
          onChange={bar.onFind ?? NOTHING}
        />
      )}
      {(fields.length > 0 || bar.filterExtra !== undefined) && (
        <FilterPop
          name={filterName}
          face={words.length > 0 ? `${filterName} · ${words.length}` : filterName}
          on={words.length > 0}
          guide={bar.filterGuide}
        >
          <FilterFields fields={fields} filters={filters} onFilters={onFilters} />
          {bar.filterExtra}
        </FilterPop>
      )}
      <GroupPop {...bar} />
      {(bar.onColumns || bar.onDensity) && <ViewPop {...bar} />}
      <div className="kit-filter__far">
        {shown && shown.count !== shown.total ? (
          <span role="status">{t('kit.filter.shown', { ...shown })}</span>
        ) : (
          bar.summary !== undefined && <span>{bar.summary}</span>
        )}
        {bar.actions}
      </div>
      {words.length > 0 && <ActiveWords words={words} onClear={clear} />}
    </div>
  )
}

/**
 * The name of the radios is built from dataGuide. Two bars drawn at once need different ones, or
 * their radios would act as one choice.
 */
function GroupPop({ groups = [], group, onGroup, dataGuide = 'list' }: FilterWordsProps) {
  const { t } = useStrings()
  if (groups.length === 0 || !onGroup) return null

  // The value of a radio is text, so the choice of no group has a text of its own, which onChange
  // turns back into null.
  const none = t('kit.filter.groupNone')
  const chosen = groups.find(({ id }) => id === group)?.label ?? none
  return (
    <FilterPop name={t('kit.filter.group')} face={t('kit.filter.groupOn', { group: chosen })}>
      <FilterRadios
        name={`kit-group-${dataGuide}`}
        legend={t('kit.filter.group')}
        value={group ?? ''}
        options={[{ value: '', label: none }, ...groups.map(({ id, label }) => ({ value: id, label }))]}
        onChange={(id) => onGroup(id === '' ? null : id)}
      />
    </FilterPop>
  )
}

/**
 * Each of the three parts needs its own callback. The ticks run over columns, which lists every
 * column, while shownColumns holds just the ids that are in sight; an unticked column therefore
 * keeps its place here.
 */
function ViewPop({
  columns,
  shownColumns = [],
  onColumns,
  density = 'comfortable',
  onDensity,
  onReset,
  dataGuide = 'list',
}: FilterWordsProps) {
  const { t } = useStrings()
  return (
    <FilterPop name={t('kit.filter.view')} face={t('kit.filter.view')}>
      {columns && onColumns && (
        <FilterSet legend={t('kit.filter.columns')}>
          {columns.map(({ id, label }) => (
            <FilterTick
              key={id}
              label={label}
              checked={shownColumns.includes(id)}
              onChange={(on) => onColumns(onOff(shownColumns, id, on))}
            />
          ))}
        </FilterSet>
      )}
      {onDensity && (
        <FilterRadios
          name={`kit-density-${dataGuide}`}
          legend={t(DENSITY_NAME)}
          value={density}
          options={DENSITIES.map((value) => ({ value, label: t(DENSITY_LABEL[value]) }))}
          onChange={onDensity}
        />
      )}
      {onReset && (
        <button type="button" className="kit-link" onClick={onReset}>
          {t('kit.filter.reset')}
        </button>
      )}
    </FilterPop>
  )
}

/**
 * Drawn only while there is at least one word. Removing the last one takes this whole row away,
 * with the Clear button in it.
 */
function ActiveWords({ words, onClear }: { words: readonly FilterWord[]; onClear: () => void }) {
  const { t } = useStrings()
  return (
    <div className="kit-filter__words">
      <span>{t('kit.filter.showing')}</span>
      {words.map(({ id, word, label, onRemove }) => (
        <span key={id} className="kit-filter__word">
          {word}
          <button
            type="button"
            aria-label={t('kit.filter.remove', { field: label, value: word })}
            onClick={({ currentTarget }) => {
              // Has to come before onRemove: once the word is gone, its button can no longer lead
              // to its neighbours, and the focus would be lost with it. With two words or more,
              // one stays to take the focus.
              passFocusOn(currentTarget, words.length > 1)
              onRemove()
            }}
          >
            <CloseIcon size={12} />
          </button>
        </span>
      ))}
      <button
        type="button"
        className="kit-link"
        onClick={({ currentTarget }) => {
          // No word is expected to stay, so the focus goes to the bar and not to a neighbour.
          passFocusOn(currentTarget)
          onClear()
        }}
      >
        {t('kit.filter.clear')}
      </button>
    </div>
  )
}

/** A button that goes with its word would take the focus with it. */
function passFocusOn(button: HTMLElement, othersStay = false): void {
  // The parent of a remove button is its word, and what follows that is the next word or, behind
  // the last one, the Clear button. With Ada and Bo, removing Ada leads to the button of Bo, and
  // removing Bo leads to Clear.
  const next = othersStay ? button.parentElement?.nextElementSibling : button.closest('.kit-filter')
  // Clear is itself a button and takes the focus directly; a word or the whole bar is searched for
  // its first button.
  const taker = next instanceof HTMLButtonElement ? next : next?.querySelector('button')
  taker?.focus()
}
