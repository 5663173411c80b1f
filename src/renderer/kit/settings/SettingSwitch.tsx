import './settings.css'
import { Switch } from '../fields/Switch.tsx'

export interface SettingSwitchProps {
  label: string
  checked: boolean
  onChange: (on: boolean) => void
}

/** A setting that is on or off; a press anywhere in its row turns it. */
export function SettingSwitch({ label, ...given }: SettingSwitchProps) {
  return (
    <div className="kit-setting">
      <Switch {...given} aria-label={label} label={label} />
    </div>
  )
}
