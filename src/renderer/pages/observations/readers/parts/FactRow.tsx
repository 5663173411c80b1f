import '../readers.css'
import type { ReactNode } from 'react'

interface FactRowProps {
  readonly label: string
  readonly testId?: string | undefined
  readonly children?: ReactNode
}

/** One labelled fact of a record, in a list of class "obs-facts"; one that nobody told has a dash. */
export function FactRow({ label, testId, children }: FactRowProps) {
  return (
    <>
      <dt>{label}</dt>
      <dd data-testid={testId}>{children ?? <span className="obs-muted">—</span>}</dd>
    </>
  )
}
