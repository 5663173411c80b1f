import './menu.css'
import { useEffect, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'

import { ownedBy } from './focusLeaves.ts'
import { type MenuEntry, orderedEntries } from './menuEntries.ts'
import { menuCorners } from './menuPlacement.ts'
import { MenuRows } from './MenuRows.tsx'
import { useOpenMenu } from './openMenus.ts'
import { SurfaceMenu } from './SurfaceMenu.tsx'

export interface MenuProps {
  open: boolean
  /** What the menu hangs from. */
  anchorEl?: Element | null
  /** A context menu hangs from this point of the window instead. */
  at?: Point | undefined
  /** A pointer asked for the context menu: then no row has the focus yet. */
  byPointer?: boolean | undefined
  label: string
  items: readonly MenuEntry[]
  onClose: () => void
}

/** A closed menu is not drawn at all: there are dozens around a board, which redraw with each edit. */
export function Menu(given: MenuProps) {
  const [isShown, setShown] = useState(given.open)
  if (given.open && !isShown) setShown(true)
  return isShown && <ShownMenu {...given} onGone={() => setShown(false)} />
}

function ShownMenu({
  open,
  anchorEl,
  at,
  byPointer = false,
  label,
  items,
  onClose,
  onGone,
}: MenuProps & { onGone: () => void }) {
  useOpenMenu(open, onClose)
  useFocusGoesBack(open)

  const entries = orderedEntries(items)
  return (
    <SurfaceMenu
      open={open}
      onClose={onClose}
      variant="menu"
      disableAutoFocusItem={byPointer}
      disableRestoreFocus
      {...(at
        ? { anchorReference: 'anchorPosition', anchorPosition: { top: at.y, left: at.x } }
        : { anchorEl, ...(open && menuCorners(anchorEl?.getBoundingClientRect(), entries.length)) })}
      slotProps={{
        root: { role: 'region', 'aria-label': label },
        paper: ownedBy(anchorEl?.id),
        transition: { onExited: onGone },
        list: { 'aria-label': label, className: 'kit-menu', dense: true, disabledItemsFocusable: true },
      }}
    >
      <MenuRows
        entries={entries}
        choose={(act) => {
          onClose()
          act()
        }}
      />
    </SurfaceMenu>
  )
}

/** Gives the focus back to where it was, unless what was chosen has taken it: a field in which a name is written. */
function useFocusGoesBack(open: boolean): void {
  const [opener] = useState(() => document.activeElement)
  useEffect(() => {
    if (!open) return undefined
    return () => {
      const at = document.activeElement
      const isTaken = at && at !== document.body && !at.closest('.kit-menu')
      const canTakeIt = opener instanceof HTMLElement || opener instanceof SVGElement
      if (!isTaken && canTakeIt && opener.isConnected) opener.focus({ preventScroll: true })
    }
  }, [open, opener])
}
