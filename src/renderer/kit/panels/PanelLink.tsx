import '../buttons/link.css'
import type { ReactNode } from 'react'

interface PanelLinkProps {
  onPress: () => void
  'data-testid'?: string | undefined
  children: ReactNode
}

/** A press that reads as a link. */
export function PanelLink({ onPress, 'data-testid': testId, children }: PanelLinkProps) {
  return (
    <button type="button" className="kit-link" data-testid={testId} onClick={onPress}>
      {children}
    </button>
  )
}
