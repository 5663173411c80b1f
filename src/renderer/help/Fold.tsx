import type { ReactNode } from 'react'

import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'

interface FoldProps {
  id?: string
  summary: ReactNode
  children: ReactNode
}

export function Fold({ id, summary, children }: FoldProps) {
  return (
    <details id={id} className="help-fold">
      <summary>
        <CaretIcon size={10} />
        {summary}
      </summary>
      <div>{children}</div>
    </details>
  )
}
