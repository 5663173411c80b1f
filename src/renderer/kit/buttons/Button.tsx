import './buttons.css'
import { type ComponentProps, type ReactNode, useId } from 'react'

import { type Press, guarded } from './guardedPress.ts'
import { Tooltip } from './Tooltip.tsx'

export interface ButtonProps extends Omit<ComponentProps<'button'>, 'onClick' | 'type'> {
  variant?: 'plain' | 'quiet' | 'primary' | 'danger'
  size?: 'normal' | 'small'
  /** The action is under way. */
  working?: boolean | undefined
  /** Why the button may not act now. It keeps its place, its focus and its words, and says this. */
  reason?: string | undefined
  reasonAt?: 'tooltip' | 'beside'
  icon?: ReactNode
  type?: 'button' | 'submit'
  onClick?: Press | undefined
  'data-guide'?: string | undefined
}

export function Button({
  variant = 'plain',
  size = 'normal',
  working = false,
  reason,
  reasonAt = 'tooltip',
  icon,
  type = 'button',
  title,
  children,
  onClick,
  ...given
}: ButtonProps) {
  const reasonId = useId()
  const refused = Boolean(reason)
  const beside = reasonAt === 'beside'

  const button = (
    <button
      {...given}
      {...(refused && beside && { 'aria-describedby': reasonId })}
      type={type}
      className="kit-button"
      data-variant={variant}
      data-size={size}
      data-refused={refused || undefined}
      aria-disabled={refused || working || undefined}
      aria-busy={working || undefined}
      onClick={guarded(refused || working, onClick)}
    >
      {working ? <span className="kit-working" aria-hidden /> : icon}
      {children}
    </button>
  )
  if (!beside) return <Tooltip title={reason || title}>{button}</Tooltip>
  return (
    <span className="kit-refusal">
      <Tooltip title={title}>{button}</Tooltip>
      {refused && <small id={reasonId}>{reason}</small>}
    </span>
  )
}
