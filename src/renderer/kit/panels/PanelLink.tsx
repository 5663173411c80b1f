import '../buttons/link.css'
import type { ReactNode } from 'react'

/** A press that reads as a link. */
export function PanelLink({ onPress, children }: { onPress: () => void; children: ReactNode }) {
  return (
    <button type="button" className="kit-link" onClick={onPress}>
      {children}
    </button>
  )
}
