import type { ReactNode } from 'react'

import { MarkdownView } from '#renderer/lazyParts.ts'

interface RenderOptions {
  /** Opens an element that the text links to. */
  onElementLink?: ((elementId: string) => void) | undefined
}

/** The one way in which screens show a Markdown text. */
export function renderMarkdown(markdown: string, { onElementLink }: RenderOptions = {}): ReactNode {
  return <MarkdownView markdown={markdown} onElementLink={onElementLink} />
}
