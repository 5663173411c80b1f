import type { KeyboardEvent } from 'react'

import { chordHeld, claimKey } from '#renderer/kit/keys/keyClaims.ts'

/** The names that the arrow keys walk through: those of areas, and those of the rows that are unfolded. */
const WALKED = '[data-walk]'

interface RowKeyActs {
  readonly selectedId: string | undefined
  onFold(id: string): void
  /** Opens the name to be typed; absent where it stands fast. */
  readonly onName: ((id: string) => void) | undefined
}

/** Walks, folds and names the rows of a sheet. */
export function onRowKeys(
  press: KeyboardEvent<HTMLElement>,
  { selectedId, onFold, onName }: RowKeyActs,
): void {
  const { key, currentTarget: body } = press
  const focused = (press.target as Element).closest<HTMLElement>(WALKED)
  if (!focused || chordHeld(press) || press.altKey) return

  const step = { ArrowDown: 1, ArrowUp: -1, Home: -Infinity, End: Infinity }[key]
  if (step !== undefined) {
    claimKey(press)
    const names = [...body.querySelectorAll<HTMLElement>(WALKED)]
    const next = Math.max(0, Math.min(names.indexOf(focused) + step, names.length - 1))
    names[next]?.focus()
    return
  }

  const id = focused.dataset['elementId'] ?? ''
  const isNamed = key === 'F2' || (key === 'Enter' && id === selectedId)
  const folds = { ArrowLeft: 'true', ArrowRight: 'false' }[key]
  if (isNamed && onName) onName(id)
  else if (folds !== undefined && focused.getAttribute('aria-expanded') === folds) onFold(id)
  else return
  claimKey(press)
}
