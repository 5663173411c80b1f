import type { FocusEventHandler, KeyboardEvent } from 'react'

import '../fields/input.css'
import '../list/find.css'
import { SearchIcon } from '../icons/ActIcons.tsx'

interface PickerInputProps {
  id: string
  label: string
  placeholder: string | undefined
  autoFocus: boolean
  value: string
  /** Of the list, while it shows. */
  listId: string | undefined
  activeId: string | undefined
  onChange: (text: string) => void
  onKeyDown: (key: KeyboardEvent) => void
  onFocus?: () => void
  onBlur?: FocusEventHandler<HTMLInputElement>
}

export function PickerInput({ label, listId, activeId, onChange, ...input }: PickerInputProps) {
  return (
    <span className="kit-input kit-find" data-fill>
      <SearchIcon size={14} />
      <input
        {...input}
        type="text"
        role="combobox"
        autoComplete="off"
        spellCheck={false}
        aria-label={label}
        aria-autocomplete="list"
        aria-expanded={listId !== undefined}
        aria-controls={listId}
        aria-activedescendant={listId && activeId}
        onChange={({ target }) => onChange(target.value)}
      />
    </span>
  )
}
