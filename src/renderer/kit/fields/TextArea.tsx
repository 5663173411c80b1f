import './input.css'
import type { ComponentProps } from 'react'

export interface TextAreaProps extends Omit<ComponentProps<'textarea'>, 'className'> {
  'data-guide'?: string | undefined
}

export function TextArea(given: TextAreaProps) {
  return <textarea {...given} className="kit-input" data-long />
}
