import './tick.css'
import { type ReactNode, useId } from 'react'

import { FieldText } from './FieldText.tsx'

interface TickProps {
  label: ReactNode
  /** Says below what it means. */
  hint?: ReactNode
  checked: boolean
  disabled?: boolean | undefined
  onChange: (isOn: boolean) => void
}

/** A box to tick, with its words. */
export function Tick({ label, hint, checked, disabled, onChange }: TickProps) {
  const hintId = useId()
  const ticked = (
    <label className="kit-ticked">
      <input
        type="checkbox"
        className="kit-tick"
        checked={checked}
        disabled={disabled}
        aria-describedby={hint === undefined ? undefined : hintId}
        onChange={({ target }) => onChange(target.checked)}
      />
      <span>{label}</span>
    </label>
  )
  if (hint === undefined) return ticked
  return (
    <div>
      {ticked}
      <FieldText id={hintId}>{hint}</FieldText>
    </div>
  )
}
