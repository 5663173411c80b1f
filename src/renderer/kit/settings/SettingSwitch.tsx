import './settings.css'
import { Switch } from '../fields/Switch.tsx'

export interface SettingSwitchProps {
  label: string
  hint?: string | undefined
  checked: boolean
  disabled?: boolean | undefined
  onChange: (on: boolean) => void
}

/** A setting that is on or off; a press anywhere in its row turns it. */
export function SettingSwitch({ label, hint, ...given }: SettingSwitchProps) {
  return (
    <div className="kit-setting">
      <Switch
        {...given}
        aria-label={label}
        label={
          <span>
            {label}
            {hint && <small>{hint}</small>}
          </span>
        }
      />
    </div>
  )
}
