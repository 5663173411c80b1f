import './helpPress.css'
import { Tooltip } from '../buttons/Tooltip.tsx'
import { useStrings } from '../language/useStrings.ts'
import { useOpenHelp } from './helpPlace.ts'

export interface HelpPressProps {
  /** The section of the help that opens. */
  at: string
  about?: string | undefined
  className?: string | undefined
}

export function HelpPress({ at, about, className = 'kit-panel__icon' }: HelpPressProps) {
  const { t } = useStrings()
  const openHelp = useOpenHelp()
  if (!openHelp) return null

  const label = about ? t('kit.help.on', { about }) : t('kit.help.here')
  return (
    <Tooltip title={`${label} (F1)`}>
      <button
        type="button"
        className={className}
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
