/*
 * Joins a button to a panel that is anchored under it. The button toggles the panel, while the
 * popover and the children leave it through one shared function that takes the drafts into
 * account. When the panel is mounted, it moves the focus to its first control.
 */
import { type ReactNode, useEffect, useRef } from 'react'

import { Button } from '../buttons/Button.tsx'
import { DraftArea, useDraftSurface } from '../drafts/DraftArea.tsx'
import { leaveWithDrafts } from '../drafts/leaveWithDrafts.ts'
import { CaretIcon } from '../icons/ActIcons.tsx'
import { SurfacePopover } from '../surfaces/SurfacePopover.tsx'
import { useAnchored } from '../surfaces/useAnchored.ts'

interface FilterPopProps {
  name: string
  face: string
  /** What it offers is in use. */
  on?: boolean | undefined
  guide?: string | undefined
  /** Given a way to close the panel, for a choice that ends it. */
  children: ReactNode | ((close: () => void) => ReactNode)
}

/** A button with a panel of choices under it. Choosing does not close the panel. */
export function FilterPop({ name, face, on = false, guide, children }: FilterPopProps) {
  const { anchor, setAnchor, open, toggle, close } = useAnchored()
  const surface = useDraftSurface()
  // Children that end the panel get this and not the bare close, so they pass through
  // leaveWithDrafts just as onClose does. It must have the same surface as the DraftArea below.
  const leave = () => leaveWithDrafts(close, { surface })
  return (
    <>
      <Button
        ref={setAnchor}
        aria-haspopup="dialog"
        aria-expanded={open}
        data-on={on || undefined}
        data-guide={guide}
        onClick={toggle}
      >
        {face}
        <CaretIcon />
      </Button>
      <SurfacePopover
        open={open}
        anchorEl={anchor}
        anchorOrigin={{ vertical: 'bottom', horizontal: 'left' }}
        onClose={leave}
      >
        <DraftArea surface={surface}>
          <PopPanel name={name}>{typeof children === 'function' ? children(leave) : children}</PopPanel>
        </DraftArea>
      </SurfacePopover>
    </>
  )
}

function PopPanel({ name, children }: { name: string; children: ReactNode }) {
  const panel = useRef<HTMLDivElement>(null)
  useEffect(() => {
    // Takes the first match in the order of the page, whichever kind it is. A panel without a
    // control leaves the focus where it was.
    panel.current?.querySelector<HTMLElement>('input, select, textarea, button')?.focus()
  }, [])
  return (
    <div ref={panel} role="dialog" aria-label={name} className="kit-filter__pop">
      {children}
    </div>
  )
}
