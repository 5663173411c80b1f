import './field.css'
import { type ReactNode, useId } from 'react'

/** What binds a control to its label and to the words under it. */
export interface FieldTies {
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
      <label htmlFor={id}>
        {label}
        {required && <span aria-hidden>*</span>}
      </label>
      {children({
        id,
        ...(words && { 'aria-describedby': `${id}-words` }),
        ...(error && { 'aria-invalid': true }),
        ...(required && { required }),
      })}
      {words && (
        <p id={`${id}-words`} data-error={error ? true : undefined}>
          {words}
        </p>
      )}
    </div>
  )
}
