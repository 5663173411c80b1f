import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import type { ObservationTone } from '#renderer/model/kinds/observation.ts'
import { TONE_TIP, TONE_WORD } from '#renderer/records/recordWords/observationWords.ts'
import { OBSERVATION_TONES } from '#shared/vocabulary.ts'

interface ToneChoiceProps {
  readonly tone: ObservationTone | undefined
  readonly onChange: (tone: ObservationTone) => void
}

/** Whether what was seen is good, bad or neither. */
export function ToneChoice({ tone = 'neutral', onChange }: ToneChoiceProps) {
  const { t } = useStrings()
  return (
    <div className="kit-field" data-testid="form-tone">
      <Segmented
        quiet
        label={t('observation.toneField')}
        options={OBSERVATION_TONES.map((value) => ({ value, label: t(TONE_WORD[value]) }))}
        value={tone}
        onChange={onChange}
      />
      <FieldText>{t(TONE_TIP[tone])}</FieldText>
    </div>
  )
}
