import './fieldBox.css'
import TextField, { type TextFieldProps } from '@mui/material/TextField'
import { mergeSlotProps } from '@mui/material/utils'
import { type ReactNode, useId } from 'react'

import { CaretIcon } from '../icons/ActIcons.tsx'
import { FieldLabel } from './FieldLabel.tsx'

export interface FieldBoxProps extends Omit<TextFieldProps, 'label' | 'variant'> {
  label?: ReactNode
  variant?: TextFieldProps['variant']
  /** Stands beside the field. */
  trailing?: ReactNode
}

/** The ready-made text field or select, labelled as our own fields are. */
export function FieldBox({ label, id: givenId, fullWidth, trailing, slotProps, ...given }: FieldBoxProps) {
  const ownId = useId()
  const id = givenId ?? ownId
  const labelId = `${id}-label`
  const named = Boolean(label)
  const bare = given.variant === 'standard' && !named

  const field = (
    <TextField
      size="small"
      {...given}
      id={id}
      fullWidth={bare ? fullWidth : true}
      slotProps={{
        ...slotProps,
        ...(given.select && {
          select: mergeSlotProps(slotProps?.select, {
            IconComponent: SelectCaret,
            ...(named && { labelId }),
          }),
        }),
      }}
    />
  )
  const row = trailing ? (
    <div className="kit-field-box__row">
      {field}
      {trailing}
    </div>
  ) : (
    field
  )
  if (bare) return row
  return (
    <div className="kit-field-box" data-full={fullWidth || undefined}>
      {named && (
        <FieldLabel id={labelId} htmlFor={id} required={given.required}>
          {label}
        </FieldLabel>
      )}
      {row}
    </div>
  )
}

function SelectCaret({ className }: { className?: string }) {
  return (
    <span className={className}>
      <CaretIcon />
    </span>
  )
}
