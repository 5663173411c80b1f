import './formParts.css'
import { useState } from 'react'

import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { MarkdownEditor } from '#renderer/lazyParts.ts'
import { renderMarkdown } from '#renderer/records/documents/renderMarkdown.tsx'

interface SectionsFieldProps {
  readonly label: string
  readonly sections: readonly {
    readonly key: string
    readonly label: string
    readonly value: string
    readonly example: string
  }[]
  readonly onChange: (key: string, text: string) => void
  /** The whole text as it will read. */
  readonly body: string
}

/** A text that is written in parts, each under a heading of its own. */
export function SectionsField({ label, sections, onChange, body }: SectionsFieldProps) {
  const { t } = useStrings()
  const [mode, setMode] = useState<'edit' | 'preview'>('edit')
  return (
    <div className="obs-sections">
      <div className="obs-sections__head">
        <FieldLabel>{label}</FieldLabel>
        <Segmented
          quiet
          label={t('observation.formDescriptionMode')}
          data-guide="observationForm.description"
          value={mode}
          onChange={setMode}
          options={[
            { value: 'edit', label: t('observation.formEdit') },
            { value: 'preview', label: t('observation.formPreview') },
          ]}
        />
      </div>
      {mode === 'preview' ? (
        <div className="obs-sections__preview" data-testid="form-preview">
          {renderMarkdown(body, { written: true })}
        </div>
      ) : (
        sections.map(({ key, label: name, value, example }) => (
          <div key={key} data-testid={`form-${key}`}>
            <MarkdownEditor
              label={name}
              helper={example}
              minRows={3}
              value={value}
              onChange={(text) => onChange(key, text)}
            />
          </div>
        ))
      )}
    </div>
  )
}
