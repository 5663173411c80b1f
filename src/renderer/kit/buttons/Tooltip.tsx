import './tooltip.css'
import type { PopperProps } from '@mui/material/Popper'
import MuiTooltip, { type TooltipProps as MuiTooltipProps } from '@mui/material/Tooltip'
import { memo, type ReactElement, type ReactNode, useEffect, useState } from 'react'

import { SurfacePopper } from '../floating/SurfacePopper.tsx'

/** Around a board stand dozens of tooltips, which redraw with each edit: one that is closed is to cost nothing. */
const OpenPopper = memo(
  (given: PopperProps) => given.open && <UntilTyping {...given} />,
  (before, next) => !before.open && !next.open,
)

/** A control can come to lie under a pointer that rests: its tooltip must not cover what is being written. */
function UntilTyping({ className = '', ...given }: PopperProps) {
  const [isTyping, type] = useState(false)
  useEffect(() => {
    const typed = () => type(true)
    window.addEventListener('input', typed, { capture: true, once: true })
    return () => window.removeEventListener('input', typed, { capture: true })
  }, [])
  return !isTyping && <SurfacePopper {...given} className={`kit-tooltip-place ${className}`} />
}

const SLOTS = { tooltip: 'div', popper: OpenPopper } as const
const SLOT_PROPS = { tooltip: { className: 'kit-tooltip' }, transition: { timeout: 0 } } as const

export interface TooltipProps {
  /** Without words there is no tooltip. */
  title?: ReactNode
  placement?: NonNullable<MuiTooltipProps['placement']>
  /** The words name the child. Otherwise they describe it. */
  names?: boolean
  children: ReactElement
}

export function Tooltip({ title, placement = 'bottom', names = false, children }: TooltipProps) {
  // The tooltip stays around its child when it has no words, or the child would be drawn anew and lose the focus.
  return (
    <MuiTooltip
      title={title || null}
      placement={placement}
      describeChild={!names}
      enterDelay={400}
      enterNextDelay={200}
      slots={SLOTS}
      slotProps={SLOT_PROPS}
    >
      {children}
    </MuiTooltip>
  )
}
