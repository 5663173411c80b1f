import './input.css'
import type { ComponentProps } from 'react'

export interface TextInputProps extends Omit<ComponentProps<'input'>, 'className'> {
  /** Takes the height of a property row. */
  'data-fit'?: boolean | undefined
  'data-guide'?: string | undefined
}

export function TextInput(given: TextInputProps) {
  return <input type="text" {...given} className="kit-input" />
}
