import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { PreferenceRow } from '#renderer/kit/settings/PreferenceRow.tsx'

interface ChoiceProps<Value extends string> {
  readonly label: string
  readonly hint?: string
  /** The words for each, in the order in which they are offered. */
  readonly values: Readonly<Record<Value, string>>
  readonly value: Value
  readonly onChange: (value: Value) => void
  readonly guide?: string
}

/** One of a few, in a row of its own. */
export function Choice<Value extends string>({ label, hint, values, guide, ...choice }: ChoiceProps<Value>) {
  const options = (Object.keys(values) as Value[]).map((value) => ({ value, label: values[value] }))
  return (
    <PreferenceRow label={label} hint={hint}>
      <Segmented quiet label={label} options={options} data-guide={guide} {...choice} />
    </PreferenceRow>
  )
}
