import './settings.css'
import { Button } from '../buttons/Button.tsx'

export interface SettingNotKeptProps {
  said: string
  tryAgain: string
  putBack: string
  onTryAgain: () => void
  onPutBack: () => void
  /** The change is being written again. */
  busy?: boolean
}

/** Stands under a setting whose change the store refused. */
export function SettingNotKept({ said, busy = false, ...acts }: SettingNotKeptProps) {
  return (
    <div role="alert" className="kit-setting-not-kept">
      {said}
      <Button size="small" variant="primary" working={busy} onClick={acts.onTryAgain}>
        {acts.tryAgain}
      </Button>
      <Button size="small" disabled={busy} onClick={acts.onPutBack}>
        {acts.putBack}
      </Button>
    </div>
  )
}
