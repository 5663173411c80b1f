import Autocomplete from '@mui/material/Autocomplete'
import type { ReactNode } from 'react'

import { FieldBox } from './FieldBox.tsx'
import { type GroupedPickerOption, pickerList } from './pickerList.tsx'

export interface AutocompleteBoxProps {
  label: string
  hint?: ReactNode
  options: readonly GroupedPickerOption[]
  /** The ids of what is chosen. */
  value: readonly string[]
  onChange: (ids: string[]) => void
  disabled?: boolean | undefined
  'data-guide'?: string | undefined
}

/** Picks several options; those chosen stand in the field. */
export function AutocompleteBox({ label, hint, options, value, onChange, ...given }: AutocompleteBoxProps) {
  const byId = new Map(options.map((option) => [option.id, option]))
  // What is chosen and no longer offered cannot be shown, and is not lost for that.
  const unseen = value.filter((id) => !byId.has(id))
  return (
    <Autocomplete
      {...pickerList}
      {...given}
      multiple
      options={options}
      value={value.flatMap((id) => byId.get(id) ?? [])}
      size="small"
      fullWidth
      autoHighlight
      disableCloseOnSelect
      forcePopupIcon={false}
      onChange={(_, chosen) => onChange([...unseen, ...chosen.map(({ id }) => id)])}
      renderInput={(input) => <FieldBox {...input} label={label} helperText={hint} />}
    />
  )
}
