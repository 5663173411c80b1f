import '#renderer/kit/fields/input.css'
import './find.css'
import type { ComponentProps, KeyboardEvent } from 'react'

import { SearchIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { claimKey, keyClaimed } from '#renderer/kit/keys/keyClaims.ts'

export interface FindFieldProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  label: string
  value: string
  onChange: (text: string) => void
  /** Takes the whole width. */
  fill?: boolean | undefined
}

export function FindField({ label, value, onChange, onKeyDown, fill, ...given }: FindFieldProps) {
  function clearByEscape(press: KeyboardEvent<HTMLInputElement>) {
    onKeyDown?.(press)
    if (keyClaimed(press) || press.key !== 'Escape' || value === '') return
    claimKey(press)
    onChange('')
  }

  return (
    <label className="kit-input kit-find" data-fill={fill || undefined}>
      <SearchIcon size={14} />
      <input
        {...given}
        type="search"
        aria-label={label}
        placeholder={label}
        title={label}
        value={value}
        onChange={(change) => onChange(change.target.value)}
        onKeyDown={clearByEscape}
      />
    </label>
  )
}
