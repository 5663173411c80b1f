import { useEffect, useState } from 'react'

import type { Point } from '#renderer/geometry/rectangles.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useOpenMenu } from '#renderer/kit/surfaces/openMenus.ts'
import { SurfaceMenu } from '#renderer/kit/surfaces/SurfaceMenu.tsx'

import type { CanvasMenuItem } from './canvasMenu.ts'
import { MenuLevel } from './MenuLevel.tsx'

export interface ContextMenuProps {
  readonly open: boolean
  readonly position?: Point | undefined
  readonly items: readonly CanvasMenuItem[]
  readonly onSelect: (item: CanvasMenuItem) => void
  readonly onClose: () => void
  readonly ariaLabel?: string
  /** A pointer opened it: then no row takes the focus. */
  readonly pointer?: boolean
}

/** A menu at a point of the screen. */
export function ContextMenu({
  open,
  position,
  items,
  onSelect,
  onClose,
  ariaLabel,
  pointer = false,
}: ContextMenuProps) {
  const { t } = useStrings()
  const isShown = open && position !== undefined
  useOpenMenu(isShown, onClose)
  return (
    <SurfaceMenu
      open={isShown}
      onClose={onClose}
      anchorReference="anchorPosition"
      {...(position && { anchorPosition: { top: position.y, left: position.x } })}
      variant="menu"
      disableAutoFocusItem={pointer}
      disableRestoreFocus
      slotProps={{
        list: {
          'aria-label': ariaLabel ?? t('menu.contextLabel'),
          className: 'kit-menu',
          dense: true,
          disabledItemsFocusable: true,
        },
      }}
    >
      <FocusGoesBack />
      <MenuLevel
        items={items}
        onPick={(item) => {
          onSelect(item)
          onClose()
        }}
      />
    </SurfaceMenu>
  )
}

/** Gives the focus back to where it was, unless what was picked has taken it: a field in which a name is written. */
function FocusGoesBack() {
  const [opener] = useState(() => document.activeElement)
  useEffect(
    () => () => {
      const isLost = !document.activeElement || document.activeElement === document.body
      const canTakeIt = opener instanceof HTMLElement || opener instanceof SVGElement
      if (isLost && canTakeIt && opener.isConnected) opener.focus({ preventScroll: true })
    },
    [opener],
  )
  return null
}
