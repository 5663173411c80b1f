import './helpPress.css'
import { Tooltip } from '../buttons/Tooltip.tsx'
import { useStrings } from '../language/useStrings.ts'
import { useOpenHelp } from './helpPlace.ts'

export interface HelpPressProps {
  /** The section of the help that opens. */
  at: string
  about: string
}

export function HelpPress({ at, about }: HelpPressProps) {
  const { t } = useStrings()
  const openHelp = useOpenHelp()
  if (!openHelp) return null

  const label = t('kit.help.on', { about })
  return (
    <Tooltip title={`${label} (F1)`}>
      <button
        type="button"
        className="kit-panel__icon"
        aria-label={label}
        data-help-at={at}
        onClick={() => openHelp(at)}
      >
        <span className="kit-q" aria-hidden>
          ?
        </span>
      </button>
    </Tooltip>
  )
}
