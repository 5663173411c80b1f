import '#renderer/kit/list/tick.css'

interface TickProps {
  readonly label: string
  readonly checked: boolean
  readonly disabled: boolean
  readonly onChange: (isOn: boolean) => void
}

export function Tick({ label, checked, disabled, onChange }: TickProps) {
  return (
    <label className="operating-tick">
      <input
        type="checkbox"
        className="kit-tick"
        checked={checked}
        disabled={disabled}
        onChange={({ target }) => onChange(target.checked)}
      />
      <span>{label}</span>
    </label>
  )
}
