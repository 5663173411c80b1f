import './lens.css'
import type { ColourToken } from '#renderer/kit/theme/tokens.ts'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'

interface LensMarkProps {
  readonly code: number | undefined
  readonly swatch: ColourToken | undefined
}

/** Stands for a value on a row and in the key. Without a colour it is dashed, and so no box to tick. */
export function LensMark({ code, swatch }: LensMarkProps) {
  return (
    <i
      className="lens-mark"
      aria-hidden
      data-filled={swatch && ''}
      style={swatch && { background: tokenVar(swatch) }}
    >
      {code}
    </i>
  )
}
