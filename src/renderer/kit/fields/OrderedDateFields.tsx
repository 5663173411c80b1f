import './orderedDateFields.css'
import { useState } from 'react'

import { DateField } from './DateField.tsx'
import { type DayMap, withDay } from './dayMap.ts'

export interface OrderedDateFieldsProps<Key extends string> {
  keys: readonly Key[]
  values: DayMap<Key> | undefined
  label: (key: Key) => string
  /** What a field is called where its label alone says too little. */
  ariaLabel?: ((key: Key) => string) | undefined
  /** The day that is asked for. */
  focused?: Key | undefined
  disabled?: boolean | undefined
  accepts: (days: DayMap<Key> | undefined) => boolean
  /** Said of a day that is not accepted. */
  refusal: string
  onChange: (days: DayMap<Key> | undefined) => void
  fullWidth?: boolean | undefined
}

/** Days that must agree with one another. One that does not stays in its field, and is heard by nobody. */
export function OrderedDateFields<Key extends string>({
  keys,
  values,
  label,
  ariaLabel,
  focused,
  disabled,
  accepts,
  refusal,
  onChange,
  fullWidth,
}: OrderedDateFieldsProps<Key>) {
  const [refused, setRefused] = useState<{ key: Key; day: string }>()
  const change = (key: Key, day: string) => {
    const next = withDay(values, key, day)
    const accepted = accepts(next)
    setRefused(accepted ? undefined : { key, day })
    if (accepted) onChange(next)
  }
  return (
    <div className="kit-ordered-dates" data-full={fullWidth || undefined}>
      {keys.map((key) => {
        const held = refused?.key === key ? refused : undefined
        return (
          <DateField
            key={key}
            label={label(key)}
            aria-label={ariaLabel?.(key)}
            autoFocus={key === focused}
            disabled={disabled}
            value={held?.day ?? values?.[key] ?? ''}
            error={held && refusal}
            onChange={(day) => change(key, day)}
          />
        )
      })}
    </div>
  )
}
