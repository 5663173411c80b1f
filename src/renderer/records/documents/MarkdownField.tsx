import './description.css'
import type { ReactNode } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Tooltip } from '#renderer/kit/buttons/Tooltip.tsx'
import { TextArea } from '#renderer/kit/fields/TextArea.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { MarkdownDocument } from '#renderer/kit/recordPage/MarkdownDocument.tsx'

export interface MarkdownFieldProps {
  value: string
  disabled?: boolean | undefined
  onChange: (markdown: string) => void
  /** With it the text is also shown as it will read. */
  renderMarkdown?: ((markdown: string) => ReactNode) | undefined
  onOpenDocumentation?: (() => void) | undefined
  autoFocus?: boolean | undefined
  placeholder?: string | undefined
}

/** The description of a record while it is written. */
export function MarkdownField({
  value,
  disabled,
  onChange,
  renderMarkdown,
  onOpenDocumentation,
  autoFocus,
  placeholder,
}: MarkdownFieldProps) {
  const { t } = useStrings()
  return (
    <div className="rec-markdown">
      <TextArea
        aria-label={t('field.description')}
        placeholder={placeholder ?? t('field.descriptionPlaceholder')}
        rows={3}
        value={value}
        disabled={disabled}
        autoFocus={autoFocus}
        onChange={({ target }) => onChange(target.value)}
      />
      {renderMarkdown && value.trim() !== '' && <MarkdownDocument>{renderMarkdown(value)}</MarkdownDocument>}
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
