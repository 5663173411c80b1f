import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldLabel } from '#renderer/kit/fields/FieldLabel.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { PickToAdd } from '#renderer/kit/fields/PickToAdd.tsx'
import { CloseIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface ServedByFieldProps {
  readonly options: readonly GroupedPickerOption[]
  /** The id of a unit. */
  readonly value: string | undefined
  readonly onChange: (unitId?: string) => void
}

/** The unit that is to serve a scope that is still to be made. */
export function ServedByField({ options, value, onChange }: ServedByFieldProps) {
  const { t } = useStrings()
  const chosen = options.find(({ id }) => id === value)
  return (
    <div className="kit-field" role="group" aria-label={t('org.newScopeServedBy')}>
      <FieldLabel>{t('org.newScopeServedBy')}</FieldLabel>
      {chosen ? (
        <span>
          <Button size="small" icon={<CloseIcon size={12} />} onClick={() => onChange()}>
            {chosen.label}
          </Button>
        </span>
      ) : (
        <PickToAdd
          label={t('org.servedByAdd')}
          field={t('common.pick.findUnit')}
          nothing={t('common.pick.noUnit')}
          options={options}
          disabled={options.every(({ disabled }) => disabled)}
          onPick={onChange}
        />
      )}
      <FieldText>{t('org.newScopeServedByHint')}</FieldText>
    </div>
  )
}
