import './field.css'
import { type ReactNode, useId } from 'react'

import { FieldLabel } from './FieldLabel.tsx'
import { FieldText } from './FieldText.tsx'

/** What binds a control to its label and to the words under it. */
interface FieldTies {
  id: string
  'aria-describedby'?: string
  'aria-invalid'?: true
  required?: true
}

export interface FieldWords {
  label: ReactNode
  hint?: ReactNode
  /** Stands in place of the hint. */
  error?: ReactNode
  required?: boolean | undefined
}

export interface FieldProps extends FieldWords {
  children: (ties: FieldTies) => ReactNode
}

export function Field({ label, hint, error, required, children }: FieldProps) {
  const id = useId()
  const words = error || hint
  return (
    <div className="kit-field">
      <FieldLabel htmlFor={id} required={required}>
        {label}
      </FieldLabel>
      {children({
        id,
        ...(words && { 'aria-describedby': `${id}-words` }),
        ...(error && { 'aria-invalid': true }),
        ...(required && { required }),
      })}
      {words && (
        <FieldText id={`${id}-words`} error={Boolean(error)}>
          {words}
        </FieldText>
      )}
    </div>
  )
}
