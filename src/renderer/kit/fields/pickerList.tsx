import './pickerList.css'
import type { AutocompleteRenderGroupParams } from '@mui/material/Autocomplete'
import type { HTMLAttributes, Key } from 'react'

import { fold, matchesQuery } from '#renderer/model/lists/searchStems.ts'

export interface GroupedPickerOption {
  readonly id: string
  readonly label: string
  readonly group?: string | undefined
  /** A short second text, such as the scope that a thing lives in. */
  readonly note?: string | undefined
  /** Shown, but not to be picked. */
  readonly disabled?: boolean | undefined
  readonly testId?: string | undefined
}

/** How a ready-made search field shows and finds such options. */
export const pickerList = {
  getOptionKey: ({ id }: GroupedPickerOption) => id,
  getOptionLabel: ({ label }: GroupedPickerOption) => label,
  getOptionDisabled: ({ disabled = false }: GroupedPickerOption) => disabled,
  isOptionEqualToValue: (one: GroupedPickerOption, other: GroupedPickerOption) => one.id === other.id,
  filterOptions: (options: GroupedPickerOption[], { inputValue }: { inputValue: string }) =>
    exactFirst(
      options.filter(({ label, note, group }) => matchesQuery(inputValue, [label, note, group])),
      inputValue,
    ),
  renderOption: (
    { key, ...row }: HTMLAttributes<HTMLLIElement> & { key: Key },
    { label, note, testId }: GroupedPickerOption,
  ) => (
    <li key={key} {...row} data-testid={testId}>
      <span>{label}</span>
      {note && <small>{note}</small>}
    </li>
  ),
  renderGroup: ({ key, group, children }: AutocompleteRenderGroupParams) => (
    <li key={key} role="presentation">
      {group && <div aria-hidden>{group}</div>}
      <ul role="group" aria-label={group || undefined}>
        {children}
      </ul>
    </li>
  ),
  slotProps: {
    paper: { className: 'kit-surface', elevation: 0 },
    listbox: { className: 'kit-picker-list' },
  },
} as const

/** Enter takes the first, which is to be the one of that very name. Its group comes along, to stay in one piece. */
function exactFirst(found: GroupedPickerOption[], typed: string): GroupedPickerOption[] {
  const named = found.find(({ label }) => fold(label) === fold(typed.trim()))
  if (!named) return found
  const rank = (option: GroupedPickerOption) => (option === named ? 0 : option.group === named.group ? 1 : 2)
  return found.toSorted((one, other) => rank(one) - rank(other))
}

/** Each group in one piece, and before them all what has none: without a heading it would seem to belong to another. */
export function byGroup(options: readonly GroupedPickerOption[]): GroupedPickerOption[] {
  const groups = [...new Set(['', ...options.map(({ group = '' }) => group)])]
  return groups.flatMap((group) => options.filter((option) => (option.group ?? '') === group))
}
