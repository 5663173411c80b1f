/*
 * Wraps MUI's popover with the shared modal behaviour, a lasting anchor and no transition.
 * useStaysInWindow gets hold of both the popover's actions and its paper, so those two props are
 * merged here and not simply passed on.
 */
import './surfaces.css'
import MuiPopover, { type PopoverProps as SurfacePopoverProps } from '@mui/material/Popover'

import { useLastingAnchor } from './useLastingAnchor.ts'
import { useModalSurface } from './useModalSurface.ts'
import { useStaysInWindow } from './useStaysInWindow.ts'

export type { SurfacePopoverProps }

/** The ready-made popover as a surface of ours. */
export function SurfacePopover({ action, anchorEl, classes, slotProps, ...given }: SurfacePopoverProps) {
  const surface = useModalSurface(given.open, given.onClose)
  // The caller's action goes in here and keep goes to the popover in its place.
  const { keep, paperRef } = useStaysInWindow(action)
  const paper = slotProps?.paper
  return (
    <MuiPopover
      transitionDuration={0}
      {...surface}
      {...given}
      anchorEl={useLastingAnchor(anchorEl)}
      action={keep}
      classes={{ paper: 'kit-surface', ...classes }}
      slotProps={{
        ...slotProps,
        // The caller may give paper props as an object or as a function of the state, so both are
        // resolved here. The ref comes last because useStaysInWindow needs the paper element.
        paper: (state) => ({ ...(typeof paper === 'function' ? paper(state) : paper), ref: paperRef }),
      }}
    />
  )
}
