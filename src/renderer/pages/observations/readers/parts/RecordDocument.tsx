import '../readers.css'
import type { ReactNode } from 'react'

interface RecordDocumentProps {
  readonly side: ReactNode
  readonly children: ReactNode
}

/** A whole record: its text, with its facts beside it where there is room. */
export function RecordDocument({ side, children }: RecordDocumentProps) {
  return (
    <div className="obs-document">
      <div>
        <div className="obs-document__side">{side}</div>
        <div className="obs-document__text">{children}</div>
      </div>
    </div>
  )
}
