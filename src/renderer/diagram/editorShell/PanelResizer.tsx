/*
 * Draws the seam that resizes a panel by pointer or keyboard. Whatever the input, the new width is
 * clamped to the limits of its kind before it is reported; the parent holds the width and hands it
 * back. A double click or Home returns to the default.
 */
import { type KeyboardEvent, useRef } from 'react'

import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { usePointerDrag } from '#renderer/kit/pointer/usePointerDrag.ts'
import { clampPanelWidth, PANEL_LIMITS } from '#renderer/shell/preferences/panelWidths.ts'

const STEP = 8
const LARGE_STEP = 32

interface PanelResizerProps {
  readonly kind: keyof typeof PANEL_LIMITS
  /** Where the panel lies. */
  readonly side: 'left' | 'right'
  readonly width: number
  readonly onWidth: (width: number) => void
  readonly label: string
}

/** The seam between a panel and the board. */
export function PanelResizer({ kind, side, width, onWidth, label }: PanelResizerProps) {
  const start = useRef(width)
  const limits = PANEL_LIMITS[kind]
  // The seam of a right-hand panel lies on its left edge, so moving left makes it wider.
  const [grows, shrinks] = side === 'right' ? ['ArrowLeft', 'ArrowRight'] : ['ArrowRight', 'ArrowLeft']
  const take = (next: number) => onWidth(clampPanelWidth(kind, next))
  const { onPointerDown, dragging } = usePointerDrag({
    onStart: () => {
      start.current = width
    },
    // Measured from the width at the start, not the current one, so that moves do not add up: a
    // right-hand panel of 320 with dx -40 asks for 360.
    onMove: ({ dx }) => take(start.current + (side === 'right' ? -dx : dx)),
    onCancel: () => take(start.current),
  })

  const pressKey = (press: KeyboardEvent) => {
    const step = press.shiftKey ? LARGE_STEP : STEP
    if (press.key === 'Home') take(limits.default)
    else if (press.key === grows) take(width + step)
    else if (press.key === shrinks) take(width - step)
    else return
    // Other keys have returned by now and go on to whoever else listens.
    claimKey(press)
    press.stopPropagation()
  }
  return (
    <div
      className="bk-seam"
      role="separator"
      tabIndex={0}
      aria-orientation="vertical"
      aria-label={label}
      aria-valuenow={Math.round(width)}
      aria-valuemin={limits.min}
      aria-valuemax={limits.max}
      data-shortcuts-ignore=""
      data-dragging={dragging || undefined}
      onPointerDown={onPointerDown}
      onDoubleClick={() => take(limits.default)}
      onKeyDown={pressKey}
    />
  )
}
