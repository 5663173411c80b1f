import './findings.css'
import type { ReactNode } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'

interface FoldLineProps {
  readonly isOpen: boolean
  readonly guide: string
  readonly onTurn: () => void
  readonly children: ReactNode
}

/** The line that folds and unfolds what stands under it. */
export function FoldLine({ isOpen, guide, onTurn, children }: FoldLineProps) {
  return (
    <button
      type="button"
      className="findings-fold"
      aria-expanded={isOpen}
      data-guide={guide}
      onClick={onTurn}
    >
      <CaretIcon size={10} />
      {children}
    </button>
  )
}
