import './dialogs.css'
import { type ReactNode, useId } from 'react'

interface DialogChoice<Value extends string> {
  value: Value
  label: ReactNode
  /** What choosing it does. */
  effect?: ReactNode
  danger?: boolean | undefined
}

export interface DialogChoicesProps<Value extends string> {
  label: string
  value: Value
  options: readonly DialogChoice<Value>[]
  onChange: (value: Value) => void
}

export function DialogChoices<Value extends string>({
  label,
  value,
  options,
  onChange,
}: DialogChoicesProps<Value>) {
  const name = useId()
  return (
    <div role="radiogroup" aria-label={label} className="kit-choices">
      {options.map((option) => (
        <label key={option.value}>
          <input
            type="radio"
            name={name}
            checked={option.value === value}
            onChange={() => onChange(option.value)}
          />
          <span>{option.label}</span>
          {option.effect && (
            <>
              {' '}
              <small data-danger={option.danger || undefined}>{option.effect}</small>
            </>
          )}
        </label>
      ))}
    </div>
  )
}
