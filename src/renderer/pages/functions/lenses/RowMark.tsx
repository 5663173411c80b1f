import './lenses.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Mark } from '#renderer/kit/marks/Mark.tsx'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'

import { lookOf, valueWord } from './lensLook.ts'
import type { LensValue, SheetLens } from './lensValue.ts'

interface RowMarkProps {
  readonly lens?: SheetLens | undefined
  readonly value?: LensValue | undefined
}

/** What the lens says of a row, before its name. */
export function RowMark({ lens, value }: RowMarkProps) {
  const { t } = useStrings()
  if (!lens || !value) return null
  const { mark, colour, hollow } = lookOf(lens, value)
  const word = valueWord(lens, value.value, t)
  if (mark) return <Mark kind={mark} label={word} />
  if (!colour || hollow) return null
  return <i className="lens-dot" role="img" aria-label={word} style={{ background: tokenVar(colour) }} />
}
