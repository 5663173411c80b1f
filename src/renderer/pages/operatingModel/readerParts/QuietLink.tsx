import '#renderer/kit/buttons/link.css'
import type { ReactNode } from 'react'

interface QuietLinkProps {
  readonly onPress: () => void
  readonly children: ReactNode
}

/** One of many links in a row, which together would drown what is chosen. */
export function QuietLink({ onPress, children }: QuietLinkProps) {
  return (
    <button type="button" className="kit-link" data-quiet onClick={onPress}>
      {children}
    </button>
  )
}
