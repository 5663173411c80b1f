import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { BlockDocument } from '#renderer/records/buildingBlocks/blockWrites.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { ScopePictures } from '#renderer/records/pictures/ScopePictures.tsx'

interface BlockTextProps {
  readonly document: BlockDocument | undefined
  /** A part of it, in place of the whole. */
  readonly part?: string | undefined
  /** What is said where nothing is written. */
  readonly empty?: string
}

/** A text of a block, with the pictures of the scope that keeps it. */
export function BlockText({ document, part, empty }: BlockTextProps) {
  const { t } = useStrings()
  if (!document) return null
  const text = part ?? document.text
  if (text.trim() === '') return <p className="blocks-quiet">{empty ?? t('blocks.documentEmpty')}</p>
  return (
    <ScopePictures id={document.scopeId} path={document.path} library={document.images}>
      {renderMarkdown(text)}
    </ScopePictures>
  )
}
