import './seamResizer.css'
import { type KeyboardEvent, type PointerEvent, useRef } from 'react'

import { claimKey } from '../keys/keyClaims.ts'

const STEP = 8
const LARGE_STEP = 32

/** The key that moves the seam away from the region. */
const GROWS = {
  vertical: { before: 'ArrowRight', after: 'ArrowLeft' },
  horizontal: { before: 'ArrowDown', after: 'ArrowUp' },
} as const

interface SeamResizerProps {
  /** A vertical seam stands between columns, and sizes a width. */
  orientation: 'vertical' | 'horizontal'
  /** Where the sized region lies. */
  region: 'before' | 'after'
  /** All sizes are in pixels. */
  value: number
  min: number
  max?: number | undefined
  defaultValue: number
  onChange: (next: number) => void
  label: string
}

/** The seam between two regions, by which a person makes one of them larger or smaller. */
export function SeamResizer({
  orientation,
  region,
  value,
  min,
  max,
  defaultValue,
  onChange,
  label,
}: SeamResizerProps) {
  const grabbed = useRef({ at: 0, value })
  const placeOf = ({ clientX, clientY }: PointerEvent) => (orientation === 'vertical' ? clientX : clientY)
  const resize = (size: number) =>
    onChange(Number.isFinite(size) ? Math.round(Math.max(min, Math.min(size, max ?? size))) : defaultValue)

  const grab = (press: PointerEvent) => {
    if (press.button !== 0) return
    grabbed.current = { at: placeOf(press), value }
    press.currentTarget.setPointerCapture(press.pointerId)
  }
  const drag = (move: PointerEvent) => {
    if (!move.currentTarget.hasPointerCapture(move.pointerId)) return
    const moved = placeOf(move) - grabbed.current.at
    resize(grabbed.current.value + (region === 'before' ? moved : -moved))
  }
  const pressKey = (press: KeyboardEvent) => {
    const step = press.shiftKey ? LARGE_STEP : STEP
    if (press.key === 'Home') onChange(defaultValue)
    else if (press.key === GROWS[orientation][region]) resize(value + step)
    else if (press.key === GROWS[orientation][region === 'before' ? 'after' : 'before']) resize(value - step)
    else return
    claimKey(press)
  }

  return (
    <div
      className="kit-seam"
      role="separator"
      tabIndex={0}
      aria-orientation={orientation}
      aria-label={label}
      aria-valuenow={Math.round(value)}
      aria-valuemin={min}
      aria-valuemax={max}
      data-guide="page.seam"
      onPointerDown={grab}
      onPointerMove={drag}
      onDoubleClick={() => onChange(defaultValue)}
      onKeyDown={pressKey}
    />
  )
}
