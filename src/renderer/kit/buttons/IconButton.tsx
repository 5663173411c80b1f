import './buttons.css'
import type { ComponentProps, ReactNode } from 'react'

import { type Press, guarded } from './guardedPress.ts'
import { Tooltip, type TooltipProps } from './Tooltip.tsx'

export interface IconButtonProps extends Omit<ComponentProps<'button'>, 'onClick' | 'type' | 'title'> {
  /** The button's name; its tooltip too, unless there is a tip. */
  label: string
  size?: 'normal' | 'small'
  reason?: string | undefined
  /** Whether a toggle is on. Absent for a plain press. */
  pressed?: boolean | undefined
  tip?: string | undefined
  placement?: TooltipProps['placement']
  children: ReactNode
  type?: 'button' | 'submit'
  onClick?: Press | undefined
  'data-guide'?: string | undefined
}

export function IconButton({
  label,
  size = 'normal',
  reason,
  pressed,
  tip,
  placement,
  children,
  type = 'button',
  onClick,
  ...given
}: IconButtonProps) {
  const refused = Boolean(reason)
  const said = refused ? `${label}: ${reason}` : tip

  return (
    <Tooltip title={said || label} names={!said} {...(placement && { placement })}>
      <button
        {...given}
        type={type}
        className="kit-button"
        data-variant="quiet"
        data-size={size}
        data-icon
        data-refused={refused || undefined}
        aria-label={label}
        aria-pressed={pressed}
        aria-disabled={refused || undefined}
        onClick={guarded(refused, onClick)}
      >
        {children}
      </button>
    </Tooltip>
  )
}
