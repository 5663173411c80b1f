import { Field, type FieldWords } from './Field.tsx'
import { Select, type SelectProps } from './Select.tsx'

export interface SelectFieldProps extends FieldWords, Omit<SelectProps, 'id' | 'required'> {}

export function SelectField({ label, hint, error, required, ...given }: SelectFieldProps) {
  return (
    <Field label={label} hint={hint} error={error} required={required}>
      {(ties) => <Select {...given} {...ties} />}
    </Field>
  )
}
