import './seamResizer.css'
import { type KeyboardEvent, type PointerEvent, useRef } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

export interface SeamResizerProps {
  /** A vertical seam stands between columns. */
  readonly orientation: 'horizontal' | 'vertical'
  /** Whether the region that is sized lies before the seam or after it. */
  readonly region: 'before' | 'after'
  /** In pixels, as all sizes here. */
  readonly value: number
  readonly min: number
  readonly max?: number | undefined
  readonly defaultValue: number
  readonly onChange: (next: number) => void
  readonly label: string
}

const GROWS = { vertical: 'ArrowRight', horizontal: 'ArrowDown' } as const
const SHRINKS = { vertical: 'ArrowLeft', horizontal: 'ArrowUp' } as const

/** The seam between two regions of a screen, by which a person sizes one of them. */
export function SeamResizer(props: SeamResizerProps) {
  const { orientation, region, value, min, max, defaultValue, onChange, label } = props
  const start = useRef<{ at: number; value: number }>(undefined)
  const along = (press: PointerEvent) => (orientation === 'vertical' ? press.clientX : press.clientY)
  const sign = region === 'before' ? 1 : -1

  function resize(next: number) {
    onChange(
      Number.isFinite(next) ? Math.round(Math.min(Math.max(next, min), max ?? Infinity)) : defaultValue,
    )
  }

  function press(key: KeyboardEvent) {
    const step = (key.shiftKey ? 32 : 8) * sign
    if (key.key === GROWS[orientation]) resize(value + step)
    else if (key.key === SHRINKS[orientation]) resize(value - step)
    else if (key.key === 'Home') onChange(defaultValue)
    else return
    claimKey(key)
  }

  return (
    <div
      role="separator"
      tabIndex={0}
      className="kit-seam"
      data-guide="page.seam"
      aria-orientation={orientation}
      aria-label={label}
      aria-valuenow={Math.round(value)}
      aria-valuemin={min}
      aria-valuemax={max}
      onKeyDown={press}
      onDoubleClick={() => onChange(defaultValue)}
      onPointerDown={(down) => {
        if (down.button !== 0) return
        start.current = { at: along(down), value }
        down.currentTarget.setPointerCapture(down.pointerId)
      }}
      onPointerMove={(move) => {
        if (!start.current || !move.currentTarget.hasPointerCapture(move.pointerId)) return
        resize(start.current.value + sign * (along(move) - start.current.at))
      }}
      onLostPointerCapture={() => {
        start.current = undefined
      }}
    />
  )
}
