/*
 * Lays out the head of a page: the title with what belongs under it, and the actions in a block of
 * their own.
 */
import './pageParts.css'
import type { ReactNode } from 'react'

export interface PageHeadProps {
  title: ReactNode
  /** A line under the title. */
  meta?: ReactNode
  /**
   * Only undefined leaves the block out; null would still draw it empty.
   */
  actions?: ReactNode
  children?: ReactNode
}

export function PageHead({ title, meta, actions, children }: PageHeadProps) {
  return (
    <header className="kit-page-head">
      <div>
        <h1>{title}</h1>
        {meta !== undefined && <p>{meta}</p>}
        {children}
      </div>
      {actions !== undefined && <div className="kit-page-head__actions">{actions}</div>}
    </header>
  )
}
