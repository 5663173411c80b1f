import './fieldText.css'
import type { ReactNode } from 'react'

export interface FieldTextProps {
  id?: string | undefined
  /** The words say what is wrong. */
  error?: boolean | undefined
  children: ReactNode
}

/** The quiet words that explain a field. */
export function FieldText({ id, error, children }: FieldTextProps) {
  return (
    <p id={id} className="kit-field-text" data-error={error || undefined}>
      {children}
    </p>
  )
}
