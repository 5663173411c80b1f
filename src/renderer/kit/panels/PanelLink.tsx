import '../buttons/link.css'
import type { ReactNode } from 'react'

interface PanelLinkProps {
  onPress: () => void
  /** Its name, where the words alone don't say what it is about. */
  label?: string | undefined
  'data-testid'?: string | undefined
  children: ReactNode
}

/** A press that reads as a link. */
export function PanelLink({ onPress, label, 'data-testid': testId, children }: PanelLinkProps) {
  return (
    <button type="button" className="kit-link" aria-label={label} data-testid={testId} onClick={onPress}>
      {children}
    </button>
  )
}
