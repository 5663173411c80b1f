import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'

import type { MarkdownEditorProps } from './MarkdownEditor.tsx'
import { MarkdownToolbar } from './MarkdownToolbar.tsx'
import { useOpenText } from './openText.ts'
import { ViewSwitch } from './ViewSwitch.tsx'

interface HeadProps extends Pick<
  MarkdownEditorProps,
  'label' | 'labelHidden' | 'required' | 'note' | 'helper'
> {
  /** Of the text area. */
  id: string
}

/** The label of a field, with the tools of the field that is being written. */
export function FieldBar({ id, label, required, note, isActive }: HeadProps & { isActive: boolean }) {
  const { isWriting, view } = useOpenText()
  return (
    <div className="md-head">
      {label && (
        <FieldLabel htmlFor={id} required={required}>
          {label}
        </FieldLabel>
      )}
      {note && <small>{note}</small>}
      {isActive && isWriting && <MarkdownToolbar />}
      {(isActive || view === 'preview') && <ViewSwitch />}
    </div>
  )
}

/** The heading of one part of a record. */
export function FlowHead({ id, label, labelHidden, required, helper }: HeadProps) {
  if (labelHidden || !label) return null
  return (
    <div className="md-head">
      <h2>
        <label htmlFor={id}>
          {label}
          {required && <span aria-hidden> *</span>}
        </label>
      </h2>
      {helper && <small id={`${id}-hint`}>{helper}</small>}
    </div>
  )
}
