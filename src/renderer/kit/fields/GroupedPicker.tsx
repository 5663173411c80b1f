import Autocomplete from '@mui/material/Autocomplete'
import type { FocusEvent, SyntheticEvent } from 'react'

import { enterSearches } from '../keys/enterSearches.ts'
import { FieldBox } from './FieldBox.tsx'
import { type GroupedPickerOption, byGroup, pickerList } from './pickerList.tsx'

export interface GroupedPickerProps {
  options: readonly GroupedPickerOption[]
  /** The label of the search field. */
  field: string
  /** What the list says when it finds nothing. */
  nothing: string
  onPick: (id: string) => void
  /** Closed without a pick: by Escape, or because the focus went to what is given here. */
  onClose?: ((focused: EventTarget | null) => void) | undefined
  /** Closed by Escape. */
  onEscape?: (() => void) | undefined
  value?: string | undefined
  testId?: string | undefined
}

/** A search field over a list that is open from the start, until one is chosen. */
export function GroupedPicker({
  options,
  field,
  nothing,
  onPick,
  onClose,
  onEscape,
  value,
  testId,
}: GroupedPickerProps) {
  const grouped = options.some((option) => option.group)
  const chosen = options.find((option) => option.id === value)
  const close = (event: SyntheticEvent, reason: string) => {
    if (reason === 'escape') {
      onClose?.(null)
      onEscape?.()
    }
    if (reason === 'blur') onClose?.((event as FocusEvent).relatedTarget)
  }
  return (
    <Autocomplete
      {...pickerList}
      data-testid={testId}
      options={grouped ? byGroup(options) : options}
      value={chosen ?? null}
      {...(grouped && { groupBy: ({ group = '' }: GroupedPickerOption) => group })}
      noOptionsText={<span role="status">{nothing}</span>}
      size="small"
      fullWidth
      openOnFocus={value === undefined}
      autoHighlight
      forcePopupIcon={false}
      onChange={(_, picked) => picked && onPick(picked.id)}
      onClose={close}
      onKeyDown={(press) => enterSearches(press, chosen?.label)}
      renderInput={(input) => <FieldBox {...input} label={field} autoFocus />}
    />
  )
}
