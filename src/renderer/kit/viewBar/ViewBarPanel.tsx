/*
 * Draws a button that opens a panel of controls beneath itself, and turns it into a sign of work
 * while something is under way. The button and the popover share one open state and one anchor,
 * the span around both.
 */
import type { ReactNode } from 'react'

import { Button } from '../buttons/Button.tsx'
import { CaretIcon } from '../icons/ActIcons.tsx'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { useAnchored } from '../surfaces/useAnchored.ts'

interface ViewBarPanelProps {
  readonly label: string
  /** What is under way, and how to stop it. */
  readonly busy?: { readonly label: string; readonly onPress?: (() => void) | undefined } | undefined
  readonly 'data-guide'?: string
  /**
   * Gets the function that closes the panel, so that a control inside can dismiss it once its work
   * is done.
   */
  readonly children: (close: () => void) => ReactNode
}

/** An item of the bar with a panel of controls under it. */
export function ViewBarPanel({ label, busy, 'data-guide': guide, children }: ViewBarPanelProps) {
  // Being busy hides the panel without resetting open, so a panel that was open shows again
  // afterwards unless it was closed meanwhile.
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  return (
    <span className="kit-viewbar__item" ref={setAnchor}>
      {busy ? (
        <Button variant="quiet" working={!busy.onPress} data-guide={guide} onClick={busy.onPress}>
          {busy.label}
        </Button>
      ) : (
        <Button
          variant="quiet"
          aria-haspopup="dialog"
          aria-expanded={open}
          data-guide={guide}
          onClick={toggle}
        >
          {label}
          <CaretIcon />
        </Button>
      )}
      <SurfacePopover
        open={open && !busy}
        anchorEl={anchor}
        anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
        onClose={close}
        slotProps={{ paper: { className: 'kit-viewbar__panel', role: 'dialog', 'aria-label': label } }}
      >
        {children(close)}
      </SurfacePopover>
    </span>
  )
}
