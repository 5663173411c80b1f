import './fieldText.css'
import type { ReactNode } from 'react'

export interface FieldLabelProps {
  /** The field that a press on the label reaches. */
  htmlFor?: string | undefined
  required?: boolean | undefined
  children: ReactNode
}

export function FieldLabel({ htmlFor, required, children }: FieldLabelProps) {
  const Element = htmlFor ? 'label' : 'span'
  return (
    <Element {...(htmlFor && { htmlFor })} className="kit-field-label">
      {children}
      {required && <span aria-hidden>*</span>}
    </Element>
  )
}
