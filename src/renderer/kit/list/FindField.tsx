/*
 * Draws a search input whose text is kept by the parent. A key goes first to the handler of the
 * caller and then to the shared search handling, and an Escape that neither took clears the text.
 */
import '../fields/input.css'
import './find.css'
import type { ComponentProps, KeyboardEvent } from 'react'

import { SearchIcon } from '../icons/ActIcons.tsx'
import { enterSearches } from '../keys/enterSearches.ts'
import { claimKey, keyClaimed } from '../keys/keyClaims.ts'

export interface FindFieldProps extends Omit<ComponentProps<'input'>, 'value' | 'onChange'> {
  label: string
  value: string
  onChange: (text: string) => void
  /** Takes the whole width. */
  fill?: boolean | undefined
}

export function FindField({ label, value, onChange, onKeyDown, fill, ...given }: FindFieldProps) {
  function searchKey(press: KeyboardEvent<HTMLInputElement>) {
    onKeyDown?.(press)
    // The order matters: a caller that claims the key stops everything after it. With no text to
    // clear, Escape passes on to what lies around.
    if (keyClaimed(press) || enterSearches(press) || press.key !== 'Escape' || value === '') return
    // Without the claim, one Escape would clear the text and also act on the elements around.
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
        onKeyDown={searchKey}
      />
    </label>
  )
}
