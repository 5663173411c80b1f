/*
 * Wraps MUI's menu so that it opens without a transition, takes its modal behaviour from
 * useModalSurface and hangs from a lasting anchor.
 */
import './surfaces.css'
import MuiMenu, { type MenuProps as SurfaceMenuProps } from '@mui/material/Menu'

import { useLastingAnchor } from './useLastingAnchor.ts'
import { useModalSurface } from './useModalSurface.ts'

export type { SurfaceMenuProps }

/** The ready-made menu as a surface of ours. */
export function SurfaceMenu({ anchorEl, PopoverClasses, ...given }: SurfaceMenuProps) {
  const surface = useModalSurface(given.open, given.onClose, { alsoGone: true })
  // What the caller gives follows the defaults and wins over them; a paper class of its own
  // replaces kit-surface.
  return (
    <MuiMenu
      transitionDuration={0}
      {...surface}
      {...given}
      anchorEl={useLastingAnchor(anchorEl)}
      PopoverClasses={{ paper: 'kit-surface', ...PopoverClasses }}
    />
  )
}
