import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { useSheetParts } from '../sheetParts.ts'
import { ElementPress } from './ElementPress.tsx'

/** The functions at the top that no area of the sheet and no scope below has. */
export function UnmappedBand() {
  const { t } = useStrings()
  const { unmapped } = useSheetParts().laidOut
  if (unmapped.length === 0) return null
  return (
    <section className="sheet-unmapped" data-guide="sheet.unmapped">
      <h2>
        {t('sheet.unmapped')} · {t('sheet.unmappedCount', { count: unmapped.length })}
      </h2>
      <p>{t('sheet.unmappedSay')}</p>
      {unmapped.map((element) => (
        <ElementPress key={element.id} element={element} />
      ))}
    </section>
  )
}
