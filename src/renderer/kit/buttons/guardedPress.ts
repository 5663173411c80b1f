import type { MouseEvent } from 'react'

export type Press = (press: MouseEvent<HTMLButtonElement>) => void

/** A press that does nothing while it is blocked. A refused submit then submits nothing, by Enter in a field neither. */
export function guarded(blocked: boolean, onClick?: Press): Press {
  return (press) => {
    if (blocked) press.preventDefault()
    else onClick?.(press)
  }
}
