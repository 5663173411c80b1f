import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import { UnitLabel } from '../answers/UnitLabel.tsx'
import type { SheetReading } from '../poster/posterTypes.ts'
import { valueWord } from './lensLook.ts'
import type { LensValue } from './lensValue.ts'

interface RowEndProps {
  readonly functionId: string
  readonly value?: LensValue | undefined
  readonly reading: Pick<SheetReading, 'domains' | 'lens' | 'nameOf' | 'who'>
}

/** What the lens says of a row in words, after its name. */
export function RowEnd({ functionId, value, reading: { lens, nameOf, domains, who } }: RowEndProps) {
  const { t } = useStrings()
  if (!lens || !value) return null
  if (lens === 'who') {
    const others = who?.others(functionId).join(', ')
    return (
      <>
        {value.value === 'nobody' && t('sheet.responsibleNobody')}
        <UnitLabel who={who} functionId={functionId} />
        {others && who?.units(functionId).length ? `, ${others}` : others}
      </>
    )
  }
  if ((lens === 'domains' || lens === 'retiring') && value.names) {
    const names = value.names.map((lens === 'domains' && domains?.name) || nameOf).join(', ')
    return <span title={names}>{names}</span>
  }
  if (lens === 'coveredBy' && value.value !== 'moving') return null
  return value.said
}

/** What a screen reader hears of a row's coverage. */
export function coverageSaid({ value, said = '0' }: LensValue, t: Translate): string {
  if (value === 'none') return t('sheet.nothingYet')
  if (value === 'people') return t('sheet.people')
  const applications = said === '1' ? t('sheet.appsOne') : t('sheet.appsOther', { count: said })
  return value === 'moving' ? `${applications} · ${valueWord('coveredBy', value, t)}` : applications
}
