import './fieldBox.css'
import TextField, { type TextFieldProps } from '@mui/material/TextField'
import { useId } from 'react'

import { FieldLabel } from './FieldLabel.tsx'

export interface FieldBoxProps extends Omit<TextFieldProps, 'label' | 'select' | 'variant'> {
  label?: string
}

/** The ready-made text field of a search over a list, labelled as our own fields are. */
export function FieldBox({ label, id: givenId, fullWidth, ...given }: FieldBoxProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  return (
    <div className="kit-field-box" data-full={fullWidth || undefined}>
      {label && (
        <FieldLabel htmlFor={id} required={given.required}>
          {label}
        </FieldLabel>
      )}
      <TextField size="small" {...given} id={id} fullWidth />
    </div>
  )
}
