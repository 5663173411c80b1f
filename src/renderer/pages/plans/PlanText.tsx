import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

interface PlanTextProps {
  readonly text: string
  /** Absent while the text is written. */
  readonly onOpenElement?: (id: string) => void
}

/** The text of a plan as it reads, with links to the elements that it names. */
export function PlanText({ text, onOpenElement }: PlanTextProps) {
  const { t } = useStrings()
  if (text.trim() === '') return <p>{t('plan.bodyEmpty')}</p>
  return renderMarkdown(text, { onElementLink: onOpenElement, written: !onOpenElement })
}
