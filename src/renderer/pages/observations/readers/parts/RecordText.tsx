import '../readers.css'
import { writtenSections } from '#renderer/model/analysis/bodySections.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

import { useReader } from '../readerContext.ts'

/** What a record says, as it reads. */
export function RecordText({ body }: { readonly body: string }) {
  const { t } = useReader()
  const written = writtenSections(body)
  if (written.trim() === '') return <p className="obs-muted">{t('common.empty')}</p>
  return <div className="obs-text">{renderMarkdown(written)}</div>
}
