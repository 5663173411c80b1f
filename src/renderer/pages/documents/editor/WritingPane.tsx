import type { ReactNode } from 'react'

import { MarkdownEditor, type MarkdownEditorProps } from './MarkdownEditor.tsx'

interface WritingPaneProps extends Omit<MarkdownEditorProps, 'renderPreview' | 'variant'> {
  writing: boolean
  /** The text as it reads. */
  children: ReactNode
}

/** A text that is read, and written beside what is read. */
export function WritingPane({ writing, children, ...editor }: WritingPaneProps) {
  return writing ? <MarkdownEditor {...editor} variant="pane" renderPreview={() => children} /> : children
}
