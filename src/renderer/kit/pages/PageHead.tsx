import './pageParts.css'
import type { ReactNode } from 'react'

export interface PageHeadProps {
  title: ReactNode
  /** A line under the title. */
  meta?: ReactNode
  metaTitle?: string | undefined
  actions?: ReactNode
  children?: ReactNode
}

export function PageHead({ title, meta, metaTitle, actions, children }: PageHeadProps) {
  return (
    <header className="kit-page-head">
      <div>
        <h1>{title}</h1>
        {meta !== undefined && <p title={metaTitle}>{meta}</p>}
        {children}
      </div>
      {actions !== undefined && <div className="kit-page-head__actions">{actions}</div>}
    </header>
  )
}
