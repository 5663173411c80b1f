import './description.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownEditor } from '#renderer/lazyParts.ts'

import { renderMarkdown } from './renderMarkdown.tsx'

export interface MarkdownFieldProps {
  value: string
  /** “Description”, unless the text is called otherwise. */
  label?: string | undefined
  disabled?: boolean | undefined
  onChange: (markdown: string) => void
  onOpenDocumentation?: (() => void) | undefined
  autoFocus?: boolean | undefined
  placeholder?: string | undefined
}

/** The description of a record while it is written. */
export function MarkdownField({
  value,
  label,
  disabled,
  onChange,
  onOpenDocumentation,
  autoFocus,
  placeholder,
}: MarkdownFieldProps) {
  const { t } = useStrings()
  return (
    <div className="rec-markdown">
      <MarkdownEditor
        label={label ?? t('field.description')}
        placeholder={placeholder ?? t('field.descriptionPlaceholder')}
        maxRows={10}
        value={value}
        disabled={disabled}
        autoFocus={autoFocus}
        onChange={onChange}
        renderPreview={renderMarkdown}
      />
      {onOpenDocumentation && (
        <Tooltip title={t('field.openDocumentationTip')}>
          <Button variant="quiet" size="small" onClick={onOpenDocumentation}>
            {t('field.openDocumentation')} ›
          </Button>
        </Tooltip>
      )}
    </div>
  )
}
