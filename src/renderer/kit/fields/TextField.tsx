import type { ChangeEvent, HTMLAttributes } from 'react'

import { Field, type FieldWords } from './Field.tsx'
import { TextArea } from './TextArea.tsx'
import { TextInput, type TextInputProps } from './TextInput.tsx'

type Box = HTMLInputElement | HTMLTextAreaElement

export interface TextFieldProps
  extends
    FieldWords,
    Omit<HTMLAttributes<Box>, 'id' | 'className' | 'onChange' | 'children'>,
    Pick<
      TextInputProps,
      'autoComplete' | 'data-guide' | 'disabled' | 'maxLength' | 'name' | 'placeholder' | 'readOnly'
    > {
  value: string
  onChange: (text: string) => void
  /** With rows the text may run over several lines. */
  rows?: number | undefined
}

export function TextField({ label, hint, error, required, rows, onChange, ...given }: TextFieldProps) {
  const change = ({ target }: ChangeEvent<Box>) => onChange(target.value)
  return (
    <Field label={label} hint={hint} error={error} required={required}>
      {(ties) =>
        rows ? (
          <TextArea {...given} {...ties} rows={rows} onChange={change} />
        ) : (
          <TextInput {...given} {...ties} onChange={change} />
        )
      }
    </Field>
  )
}
