import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Switch } from '#renderer/kit/fields/Switch.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { TidyOptions } from '#renderer/model/boards/tidyOptions.ts'

interface TidySettingsPanelProps {
  readonly options: TidyOptions
  readonly onChange: (options: TidyOptions) => void
  readonly applyLabel: string
  readonly onApply: () => void
}

/** How a board or a group is tidied, and the press that does it. */
export function TidySettingsPanel({ options, onChange, applyLabel, onApply }: TidySettingsPanelProps) {
  const { t } = useStrings()
  return (
    <div className="bk-tidy">
      <Choice
        label={t('tidy.direction')}
        values={{
          auto: t('tidy.auto'),
          horizontal: t('tidy.across'),
          vertical: t('tidy.down'),
          hybrid: t('tidy.hybrid'),
        }}
        value={options.direction}
        onChange={(direction) => onChange({ ...options, direction })}
      />
      <Choice
        label={t('tidy.density')}
        values={{ compact: t('tidy.compact'), normal: t('tidy.normal'), spacious: t('tidy.spacious') }}
        value={options.density}
        onChange={(density) => onChange({ ...options, density })}
      />
      <Switch
        label={t('tidy.pinAnchors')}
        checked={options.pinAnchorPoints}
        onChange={(pinAnchorPoints) => onChange({ ...options, pinAnchorPoints })}
      />
      <small>{t('tidy.pinAnchorsNote')}</small>
      <Button onClick={onApply}>{applyLabel}</Button>
    </div>
  )
}

interface ChoiceProps<Value extends string> {
  readonly label: string
  readonly values: Readonly<Record<Value, string>>
  readonly value: Value
  readonly onChange: (value: Value) => void
}

function Choice<Value extends string>({ label, values, value, onChange }: ChoiceProps<Value>) {
  return (
    <div className="bk-tidy__choice" role="group" aria-label={label}>
      <span>{label}</span>
      {(Object.keys(values) as Value[]).map((each) => (
        <Button
          key={each}
          size="small"
          aria-pressed={each === value}
          onClick={() => {
            if (each !== value) onChange(each)
          }}
        >
          {values[each]}
        </Button>
      ))}
    </div>
  )
}
