import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Band } from '#renderer/kit/pages/Band.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'

interface LookBandProps {
  readonly day: string
  readonly onBack: () => void
  /** Has the view keep the day; absent for those who may not change it. */
  readonly onKeep?: (() => void) | undefined
}

/** Says that functions are read as of another day than the view keeps. */
export function LookBand({ day, onBack, onKeep }: LookBandProps) {
  const { t, language } = useStrings()
  return (
    <Band
      tone="looking"
      title={t('sheet.looking', { day: formatDay(day, language) })}
      detail={t('sheet.lookingDetail')}
      action={
        <>
          <Button size="small" variant="primary" onClick={onBack}>
            {t('sheet.lookingBack')}
          </Button>
          {onKeep && (
            <Button size="small" onClick={onKeep}>
              {t('sheet.lookingKeep')}
            </Button>
          )}
        </>
      }
    />
  )
}
