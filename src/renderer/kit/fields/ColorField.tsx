import './colorField.css'
import { isHexColour } from '#renderer/model/elements/hexColour.ts'
import { inSentence } from '#shared/words/labelForms.ts'

import { IconButton } from '../buttons/IconButton.tsx'
import { CloseIcon } from '../icons/ActIcons.tsx'
import { useStrings } from '../language/useStrings.ts'

const NO_COLOUR = '#888888'

interface ColorFieldProps {
  /** What it colours, as the row around it says. */
  label: string
  /** The name of the input itself. */
  ariaLabel: string
  /** Without one the thing has its default colour. */
  value?: string | undefined
  /** Hears every colour that a drag passes over: whoever writes them gives all of one opening one token. */
  onChange: (colour?: string) => void
}

export function ColorField({ label, ariaLabel, value, onChange }: ColorFieldProps) {
  const { t, language } = useStrings()
  return (
    <div className="kit-colour">
      <input
        type="color"
        aria-label={ariaLabel}
        value={isHexColour(value) ? value : NO_COLOUR}
        onChange={({ target }) => onChange(target.value)}
      />
      <IconButton
        size="small"
        label={t('field.clear', { name: inSentence(label, language) })}
        tip={t('field.resetDefault')}
        disabled={value === undefined}
        onClick={() => onChange()}
      >
        <CloseIcon />
      </IconButton>
    </div>
  )
}
