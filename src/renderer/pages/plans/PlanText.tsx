import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { linkElementRefs } from '#renderer/model/documents/linkElementRefs.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'

interface PlanTextProps {
  readonly text: string
  /** Absent while the text is written. */
  readonly onOpenElement?: (id: string) => void
}

/** The text of a plan as it reads, with links to the elements that it names. */
export function PlanText({ text, onOpenElement }: PlanTextProps) {
  const { t } = useStrings()
  const { elements } = useScopeSession().model
  const linked = linkElementRefs(text, elements)
  if (linked.trim() === '') return <p>{t('plan.bodyEmpty')}</p>
  return renderMarkdown(linked, { onElementLink: onOpenElement })
}
