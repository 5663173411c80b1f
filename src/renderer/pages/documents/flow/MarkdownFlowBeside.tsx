import type { ReactNode } from 'react'

import type { WritingView } from '#renderer/kit/pages/FocusedWindow.tsx'

import { PreviewColumn } from './PreviewColumn.tsx'

export interface MarkdownFlowBesideProps {
  view: WritingView
  writing: ReactNode
  reading: ReactNode
  'data-testid'?: string
}

/** Several editors and what they make together: side by side, or one of both. */
export function MarkdownFlowBeside({
  view,
  writing,
  reading,
  'data-testid': testId,
}: MarkdownFlowBesideProps) {
  return (
    <div className="md-columns" data-view={view}>
      {/* It stays while it cannot be seen, and with it each editor's caret and undo. */}
      <div hidden={view === 'preview'}>{writing}</div>
      {view !== 'write' && (
        <PreviewColumn beside={view === 'side'} data-testid={testId}>
          {reading}
        </PreviewColumn>
      )}
    </div>
  )
}
