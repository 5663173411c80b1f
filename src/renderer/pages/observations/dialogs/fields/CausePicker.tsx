import { GroupedPicker } from '#renderer/kit/fields/GroupedPicker.tsx'
import type { GroupedPickerOption } from '#renderer/kit/fields/pickerList.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { isRootCause } from '#renderer/model/analysis/causes.ts'
import { causeLabel } from '#renderer/model/analysis/labels.ts'
import type { Cause } from '#renderer/model/kinds/cause.ts'
import type { Translate } from '#shared/words/interpolate.ts'

/** A cause as a person finds it in a list. */
export interface CauseCandidate {
  /** Its id, or its key where the list holds causes of several scopes. */
  readonly id: string
  readonly label: string
  readonly root: boolean
}

export function causeCandidate(cause: Cause): CauseCandidate {
  return { id: cause.id, label: `${causeLabel(cause)} ${cause.title}`, root: isRootCause(cause) }
}

/** The causes as options of a picker; those taken already stay in the list and say so. */
export function causeOptions(
  causes: readonly CauseCandidate[],
  t: Translate,
  taken: readonly string[] = [],
): GroupedPickerOption[] {
  return causes.map(({ id, label, root }) => {
    const isTaken = taken.includes(id)
    const note = isTaken ? t('observation.causeAdded') : root ? t('observation.rootCause') : undefined
    return { id, label, note, disabled: isTaken, testId: 'link-candidate' }
  })
}

interface CausePickerProps {
  readonly causes: readonly CauseCandidate[]
  readonly value: string | undefined
  readonly onPick: (id: string) => void
}

/** Chooses one of the causes that are there, found by its code or its words. */
export function CausePicker({ causes, value, onPick }: CausePickerProps) {
  const { t } = useStrings()
  return (
    <GroupedPicker
      field={t('observation.causeFind')}
      nothing={t('observation.causeNoMatch')}
      options={causeOptions(causes, t)}
      testId="cause-picker"
      value={value}
      onPick={onPick}
    />
  )
}
