import '#renderer/kit/buttons/link.css'
import type { ReactNode } from 'react'

interface QuietLinkProps {
  readonly onPress: () => void
  readonly title?: string
  readonly children: ReactNode
}

/** One of many links in a row, which together would drown what is chosen. */
export function QuietLink({ onPress, title, children }: QuietLinkProps) {
  return (
    <button type="button" className="kit-link" data-quiet title={title} onClick={onPress}>
      {children}
    </button>
  )
}
