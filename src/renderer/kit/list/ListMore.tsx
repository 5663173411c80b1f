import './listMore.css'
import type { ReactNode } from 'react'

export interface ListMoreProps {
  /** What more there is; read out when it changes. */
  said: string
  /** The ways to it. */
  children?: ReactNode
  /** Stands after the last row, instead of staying in view over the rows. */
  atEnd?: boolean | undefined
  'data-guide'?: string | undefined
}

/** The line at the foot of a list. */
export function ListMore({ said, children, atEnd, 'data-guide': guide }: ListMoreProps) {
  return (
    <div className="kit-list-more" data-at-end={atEnd || undefined} data-guide={guide}>
      <span aria-live="polite">{said}</span>
      {children}
    </div>
  )
}
