import '../editor/markdownEditor.css'
import { useId } from 'react'

import { TextArea } from '#renderer/kit/fields/TextArea.tsx'

export interface FlowPlainPartProps {
  label: string
  value: string
  onChange: (text: string) => void
}

/** A part of a flow whose text is no Markdown. */
export function FlowPlainPart({ label, value, onChange }: FlowPlainPartProps) {
  const id = useId()
  return (
    <div className="md-editor" data-variant="flow">
      <div className="md-head">
        <h2>
          <label htmlFor={id}>{label}</label>
        </h2>
      </div>
      <div className="md-source">
        <TextArea id={id} rows={1} value={value} onChange={({ target }) => onChange(target.value)} />
      </div>
    </div>
  )
}
