import './listMore.css'
import type { ReactNode } from 'react'

export interface ListMoreProps {
  /** What more there is; read out when it changes. */
  said: string
  /** The ways to it. */
  children?: ReactNode
  'data-guide'?: string | undefined
}

/** The line at the foot of a list. */
export function ListMore({ said, children, 'data-guide': guide }: ListMoreProps) {
  return (
    <div className="kit-list-more" data-guide={guide}>
      <span aria-live="polite">{said}</span>
      {children}
    </div>
  )
}
