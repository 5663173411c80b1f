import './lenses.css'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { tokenVar } from '#renderer/kit/theme/tokenVariables.ts'

import { lookOf } from './lensLook.ts'
import type { LensValue, SheetLens } from './lensValue.ts'

interface MeterPart extends Pick<LensValue, 'heat' | 'value'> {
  readonly count: number
}

interface LensMeterProps {
  readonly lens: SheetLens
  readonly parts: readonly MeterPart[]
  /** Where no words say the same. */
  readonly label?: string
}

/** A thin bar of how many functions have each value. */
export function LensMeter({ lens, parts, label }: LensMeterProps) {
  return (
    <div className="lens-meter" {...(label ? { role: 'img', 'aria-label': label } : { 'aria-hidden': true })}>
      {parts.map((part) => (
        <i
          key={part.value}
          style={{ flexGrow: part.count, background: tokenVar(lookOf(lens, part).colour ?? 'line-strong') }}
        />
      ))}
    </div>
  )
}

/** How many of an area's functions are covered, and by what. */
export interface Answered {
  readonly answered: number
  readonly total: number
  readonly parts: readonly MeterPart[]
}

export function CoverageMeter({ answered, total, parts }: Answered) {
  const { t } = useStrings()
  return (
    total > 0 && <LensMeter lens="coveredBy" parts={parts} label={t('sheet.meter', { answered, total })} />
  )
}
