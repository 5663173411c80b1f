import './formParts.css'
import type { ReactNode } from 'react'

interface FoldProps {
  readonly label: string
  readonly open: boolean
  readonly onToggle: (open: boolean) => void
  readonly children: ReactNode
}

/** What not everybody fills in. */
export function Fold({ label, open, onToggle, children }: FoldProps) {
  return (
    <details className="obs-fold" open={open} onToggle={({ currentTarget }) => onToggle(currentTarget.open)}>
      <summary>{label}</summary>
      <div className="obs-form">{children}</div>
    </details>
  )
}
