import type { ReactNode } from 'react'

export interface MarkdownDocumentProps {
  /** The rendered document. */
  children: ReactNode
  className?: string | undefined
}

/** The block that holds rendered Markdown. By its mark an outline finds the document's headings. */
export function MarkdownDocument({ children, className }: MarkdownDocumentProps) {
  return (
    <div className={className ? `md-document ${className}` : 'md-document'} data-document="">
      {children}
    </div>
  )
}
