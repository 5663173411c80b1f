import './markdownView.css'
import { memo, useMemo } from 'react'
import Markdown from 'react-markdown'
import remarkGfm from 'remark-gfm'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { urlTransform } from './addressFilter.ts'
import { boundedReading } from './boundedReading.ts'
import { CONSTRUCTS } from './constructs.tsx'
import { drawnPart } from './drawnPart.ts'
import { ElementLinkContext } from './elementLinks.ts'

export interface MarkdownViewProps {
  markdown: string
  /** Opens an element that the text links to. */
  onElementLink?: ((elementId: string) => void) | undefined
}

const PLUGINS = [remarkGfm, boundedReading]

/** A Markdown text as it reads. Texts come from others: nothing in them runs, and nothing is fetched for them. */
export function MarkdownView({ markdown, onElementLink }: MarkdownViewProps) {
  return (
    <ElementLinkContext value={onElementLink}>
      <Drawn markdown={markdown} />
    </ElementLinkContext>
  )
}

const Drawn = memo(function Drawn({ markdown }: { markdown: string }) {
  const { t } = useStrings()
  const { drawn, rest } = useMemo(() => drawnPart(markdown), [markdown])
  return (
    <div className="md-text">
      <Markdown
        components={CONSTRUCTS}
        remarkPlugins={PLUGINS}
        remarkRehypeOptions={{
          footnoteLabel: t('doc.notes'),
          footnoteBackLabel: (note) => t('doc.backFromNote', { number: note + 1 }),
        }}
        urlTransform={urlTransform}
      >
        {drawn}
      </Markdown>
      {rest && (
        <>
          <p>{t('doc.restAsWritten')}</p>
          <pre>{rest}</pre>
        </>
      )}
    </div>
  )
})
