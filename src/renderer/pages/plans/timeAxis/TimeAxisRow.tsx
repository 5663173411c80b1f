import type { CSSProperties, ReactNode } from 'react'

import type { RowLevel } from './TimeAxisGroup.tsx'

export interface TimeAxisRowProps {
  readonly label: string
  /** Small words and marks beside the name, or under it. */
  readonly aside?: ReactNode
  /** The aside takes a line of its own, so that the names of all rows begin on one line. */
  readonly tall?: boolean
  readonly title?: string | undefined
  readonly level?: RowLevel
  /** The record itself is picked, or the plan that it belongs to. */
  readonly picked?: 'self' | 'related' | undefined
  readonly onOpen?: (() => void) | undefined
  /** What lies in its lane. */
  readonly children?: ReactNode
}

export function TimeAxisRow({
  label,
  aside,
  tall,
  title,
  level = 0,
  picked,
  onOpen,
  children,
}: TimeAxisRowProps) {
  return (
    <div
      className="axis__row"
      data-tall={tall || undefined}
      data-picked={picked}
      style={{ '--axis-level': level } as CSSProperties}
    >
      <div className="axis__name" title={title}>
        {onOpen ? (
          <button type="button" aria-current={picked === 'self' || undefined} onClick={onOpen}>
            {label}
          </button>
        ) : (
          <span>{label}</span>
        )}
        {aside && <small>{aside}</small>}
      </div>
      <div className="axis__lane">{children}</div>
    </div>
  )
}
