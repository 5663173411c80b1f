import './seamResizer.css'
import { type KeyboardEvent, useRef } from 'react'

import { claimKey } from '../keys/keyClaims.ts'
import { usePointerDrag } from '../pointer/usePointerDrag.ts'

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
  const grabbed = useRef(value)
  const resize = (size: number) =>
    onChange(Number.isFinite(size) ? Math.round(Math.max(min, Math.min(size, max ?? size))) : defaultValue)

  const { onPointerDown, dragging } = usePointerDrag({
    onStart: () => void (grabbed.current = value),
    onMove({ dx, dy }) {
      const moved = orientation === 'vertical' ? dx : dy
      resize(grabbed.current + (region === 'before' ? moved : -moved))
    },
    onCancel: () => onChange(grabbed.current),
  })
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
      data-region={region}
      data-dragging={dragging || undefined}
      onPointerDown={onPointerDown}
      onDoubleClick={() => onChange(defaultValue)}
      onKeyDown={pressKey}
    />
  )
}
