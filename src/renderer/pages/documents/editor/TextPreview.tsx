/*
 * Draws the paused text through the caller's render function, beside the source or in its place.
 * It is skipped only while both props stay the same, so a render function made anew each time, as
 * in WritingPane, draws the preview again.
 */
import { memo, type ReactNode } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { PreviewColumn } from '../flow/PreviewColumn.tsx'
import { useOpenText } from './openText.ts'

interface TextPreviewProps {
  /** The text as it was when its writer last paused. */
  written: string
  render: (markdown: string, shown: { readonly written: true }) => ReactNode
}

export const TextPreview = memo(function TextPreview({ written, render }: TextPreviewProps) {
  const { t } = useStrings()
  const { variant, view, preview } = useOpenText()
  // White space alone counts as empty, except in a pane, where render is called even then.
  const isEmpty = variant !== 'pane' && written.trim() === ''
  return (
    <PreviewColumn ref={preview} beside={view === 'side'}>
      {isEmpty ? <p>{t('md.nothing')}</p> : render(written, { written: true })}
    </PreviewColumn>
  )
})
