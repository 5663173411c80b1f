import './surfaces.css'
import MuiPopover, { type PopoverProps as SurfacePopoverProps } from '@mui/material/Popover'

import { useModalSurface } from './useModalSurface.ts'
import { useStaysInWindow } from './useStaysInWindow.ts'

export type { SurfacePopoverProps }

/** The ready-made popover as a surface of ours. */
export function SurfacePopover({ action, classes, slotProps, ...given }: SurfacePopoverProps) {
  const surface = useModalSurface(given.open, given.onClose)
  const { keep, paperRef } = useStaysInWindow(action)
  const paper = slotProps?.paper
  return (
    <MuiPopover
      transitionDuration={0}
      {...surface}
      {...given}
      action={keep}
      classes={{ paper: 'kit-surface', ...classes }}
      slotProps={{
        ...slotProps,
        paper: (state) => ({ ...(typeof paper === 'function' ? paper(state) : paper), ref: paperRef }),
      }}
    />
  )
}
