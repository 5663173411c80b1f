import '../readers.css'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

import { useReader } from '../readerContext.ts'

/** What a record says, as it reads. */
export function RecordText({ body }: { readonly body: string }) {
  const { t } = useReader()
  if (body.trim() === '') return <p className="obs-muted">{t('common.empty')}</p>
  return <div className="obs-text">{renderMarkdown(body)}</div>
}
