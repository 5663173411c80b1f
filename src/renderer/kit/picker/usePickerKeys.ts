import { type KeyboardEvent, useState } from 'react'

import { enterSearches } from '../keys/enterSearches.ts'
import { claimKey } from '../keys/keyClaims.ts'
import type { PickableRow } from './pickerRows.ts'

interface PickerKeys {
  readonly pickable: readonly PickableRow[]
  /** The list shows. */
  readonly shows: boolean
  /** No row is active until an arrow key asks for one. */
  readonly idle: boolean
  /** Escape puts a floating list away first. */
  readonly closes: boolean
  readonly setPopped: (popped: boolean) => void
  readonly choose: (row: PickableRow) => void
  readonly onEscape: (() => void) | undefined
  readonly onTab: ((backwards: boolean) => void) | undefined
}

/** The keys of a picker's field, and the row that they have reached. */
export function usePickerKeys({ pickable, shows, idle, closes, setPopped, choose, ...outer }: PickerKeys) {
  const [reached, setReached] = useState<number>()
  const last = pickable.length - 1
  // A list may grow shorter under the row that was reached.
  const at = Math.min(reached ?? (idle ? -1 : 0), last)
  const active = pickable[at]

  function press(key: KeyboardEvent) {
    // The key only ends a letter that is being composed.
    if (key.nativeEvent.isComposing) return
    if (key.key === 'Escape') {
      if (!closes && !outer.onEscape) return
      claimKey(key)
      if (closes) setPopped(false)
      else outer.onEscape?.()
    } else if (key.key === 'ArrowDown' || key.key === 'ArrowUp') {
      key.preventDefault()
      if (!shows) return setPopped(true)
      if (key.key === 'ArrowDown') setReached(at >= last ? 0 : at + 1)
      else setReached(at <= 0 ? last : at - 1)
    } else if (key.key === 'Tab' && outer.onTab) {
      key.preventDefault()
      outer.onTab(key.shiftKey)
    } else if (key.key === 'Enter' && shows && active) {
      key.preventDefault()
      choose(active)
    } else if (enterSearches(key)) {
      setPopped(true)
    }
  }
  return {
    active,
    press,
    reach: (row: PickableRow) => setReached(pickable.indexOf(row)),
    restart: () => setReached(undefined),
  }
}
