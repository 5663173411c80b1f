import './switch.css'
import type { ReactNode } from 'react'

export interface SwitchProps {
  checked: boolean
  onChange: (on: boolean) => void
  label?: ReactNode
  disabled?: boolean | undefined
  'aria-label'?: string | undefined
  'data-guide'?: string | undefined
}

export function Switch({
  checked,
  onChange,
  label,
  disabled = false,
  'aria-label': name,
  'data-guide': guide,
}: SwitchProps) {
  return (
    <label className="kit-switch" data-disabled={disabled || undefined} data-guide={guide}>
      <input
        type="checkbox"
        role="switch"
        aria-label={name}
        checked={checked}
        disabled={disabled}
        onChange={(change) => onChange(change.target.checked)}
      />
      <span className="kit-switch__track" aria-hidden />
      {label}
    </label>
  )
}
