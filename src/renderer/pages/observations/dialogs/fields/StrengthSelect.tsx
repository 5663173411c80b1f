import { Select } from '#renderer/kit/fields/Select.tsx'
import { SelectField } from '#renderer/kit/fields/SelectField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CauseStrength } from '#renderer/model/kinds/cause.ts'
import { STRENGTH_LABEL } from '#renderer/records/recordWords/causeWords.ts'
import { CAUSE_STRENGTHS } from '#shared/vocabulary.ts'

interface StrengthSelectProps {
  readonly label: string
  readonly hint?: string
  readonly value: CauseStrength
  readonly onChange: (strength: CauseStrength) => void
  /** Stands in a row of a table, where its label is only spoken. */
  readonly compact?: boolean
}

/** How strongly a cause explains something, or a solution addresses it. */
export function StrengthSelect({ label, hint, value, onChange, compact = false }: StrengthSelectProps) {
  const { t } = useStrings()
  const select = {
    value,
    options: CAUSE_STRENGTHS.map((strength) => ({ value: strength, label: t(STRENGTH_LABEL[strength]) })),
    onChange: (chosen: string) => onChange(chosen as CauseStrength),
  }
  return compact ? (
    <Select {...select} aria-label={label} data-fit />
  ) : (
    <SelectField {...select} label={label} hint={hint} />
  )
}
