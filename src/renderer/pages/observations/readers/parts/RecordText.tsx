import '../readers.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { writtenSections } from '#renderer/model/analysis/bodySections.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

interface RecordTextProps {
  readonly body: string
  /** The scope below that keeps the record. */
  readonly scope: string | undefined
}

/** What a record says, as it reads. */
export function RecordText({ body, scope }: RecordTextProps) {
  const { t } = useStrings()
  const written = writtenSections(body)
  if (written.trim() === '') return <p className="obs-muted">{t('common.empty')}</p>
  return <div className="obs-text">{renderMarkdown(written, { scope })}</div>
}
