import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'

type FunctionsReading = 'coverage' | 'names' | 'poster'

interface ReadingSwitchProps {
  readonly value: FunctionsReading
  readonly onChange: (reading: FunctionsReading) => void
  /** There is a map of what covers the functions. */
  readonly mayCover: boolean
  readonly 'data-guide': string
}

/** The same functions as a poster, as names, or with what covers them. */
export function ReadingSwitch({ value, onChange, mayCover, 'data-guide': guide }: ReadingSwitchProps) {
  const { t } = useStrings()
  return (
    <Segmented
      quiet
      label={t('sheet.reading')}
      data-guide={guide}
      value={value}
      options={[
        { value: 'poster', label: t('sheet.reading.poster') },
        { value: 'names', label: t('sheet.reading.names') },
        ...(mayCover ? [{ value: 'coverage' as const, label: t('sheet.reading.coverage') }] : []),
      ]}
      onChange={onChange}
    />
  )
}
