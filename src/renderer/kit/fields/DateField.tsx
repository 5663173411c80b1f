import { DateInput, type DateInputProps } from './DateInput.tsx'
import { Field, type FieldWords } from './Field.tsx'

export interface DateFieldProps extends FieldWords, Omit<DateInputProps, 'id' | 'required'> {}

export function DateField({ label, hint, error, required, ...given }: DateFieldProps) {
  return (
    <Field label={label} hint={hint} error={error} required={required}>
      {(ties) => <DateInput {...given} {...ties} />}
    </Field>
  )
}
