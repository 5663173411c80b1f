import './titleField.css'
import { type ReactNode, useId } from 'react'

import { FieldText } from './FieldText.tsx'
import { GrowingTextArea, type GrowingTextAreaProps } from './GrowingTextArea.tsx'

export interface TitleFieldProps extends Omit<
  GrowingTextAreaProps,
  'onChange' | 'classes' | 'minRows' | 'placeholder' | 'title'
> {
  label: string
  hint?: string | undefined
  error?: ReactNode
  onChange: (text: string) => void
}

/** The title of a page while it is written. It stands where `TitleRead` does. */
export function TitleField({ label, hint, error, onChange, ...given }: TitleFieldProps) {
  const errorId = useId()
  return (
    <div className="kit-title">
      <GrowingTextArea
        {...given}
        classes="kit-title__words"
        aria-label={label}
        placeholder={hint}
        title={hint}
        aria-invalid={error ? true : undefined}
        aria-describedby={error ? errorId : undefined}
        onChange={({ target }) => onChange(target.value)}
      />
      {error && (
        <FieldText id={errorId} error>
          {error}
        </FieldText>
      )}
    </div>
  )
}

export function TitleRead({ children }: { children: ReactNode }) {
  return <h2 className="kit-title__words">{children}</h2>
}
