import './keyPanel.css'
import type { ReactNode } from 'react'

/** Floats in a corner of a board, and holds what its colours and marks mean. */
export function KeyPanel({ children }: { children: ReactNode }) {
  return (
    <div className="bk-float bk-key" data-canvas-float="">
      {children}
    </div>
  )
}
