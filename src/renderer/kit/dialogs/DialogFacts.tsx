import './dialogs.css'
import type { ReactNode } from 'react'

interface FactsProps {
  title: ReactNode
  children?: ReactNode
}

export function DialogFacts({ title, children }: FactsProps) {
  return (
    <div className="kit-facts">
      <strong>{title}</strong>
      {children && <div>{children}</div>}
    </div>
  )
}

/** Warns of what cannot be undone. */
export function DialogDanger({ title, children }: FactsProps) {
  return (
    <div className="kit-facts" data-danger>
      <strong>{title}</strong>
      {children && <div>{children}</div>}
    </div>
  )
}
