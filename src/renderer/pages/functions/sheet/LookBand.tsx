import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

import { useSheetParts } from './sheetParts.ts'

/** Says that the sheet is read as of another day than its own. */
export function LookBand() {
  const { t, language } = useStrings()
  const { actions, place, writable } = useSheetParts()
  if (!place.looking) return null
  const keep = () => {
    actions.updateSheet({ asOf: place.day })
    place.leaveLook()
  }
  return (
    <Band
      tone="looking"
      title={t('sheet.looking', { day: formatDay(place.day, language) })}
      detail={t('sheet.lookingDetail')}
      action={
        <>
          <Button size="small" variant="primary" onClick={place.leaveLook}>
            {t('sheet.lookingBack')}
          </Button>
          {writable && (
            <Button size="small" onClick={keep}>
              {t('sheet.lookingKeep')}
            </Button>
          )}
        </>
      }
    />
  )
}
