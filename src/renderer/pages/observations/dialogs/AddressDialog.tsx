import { useState } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { Cause, CauseStrength } from '#renderer/model/kinds/cause.ts'

import { causeCandidate, CausePicker } from './fields/CausePicker.tsx'
import { StrengthSelect } from './fields/StrengthSelect.tsx'
import { FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface AddressDialogProps extends RecordDialogProps<{
  readonly causeId: string
  readonly strength: CauseStrength
}> {
  /** The causes that the solution may still take on. */
  readonly causes: readonly Cause[]
}

/** Lets a solution address one more cause. */
export function AddressDialog({ subject, causes, onConfirm, onClose }: AddressDialogProps) {
  const { t } = useStrings()
  const [picked, setPicked] = useState<string>()
  // Others may have removed the cause since it was picked.
  const causeId = causes.find(({ id }) => id === picked)?.id
  const [strength, setStrength] = useState<CauseStrength>('strong')
  return (
    <FormDialog
      title={t('solution.addressTitle', { name: subject.label })}
      written={causeId !== undefined}
      problems={Number(causeId === undefined)}
      problem={t('solution.addressPickMissing')}
      submit={{
        label: t('solution.addressConfirm'),
        reason: causes.length === 0 ? t('solution.addressNone') : undefined,
      }}
      confirm={() => onConfirm({ causeId: causeId!, strength })}
      onClose={onClose}
    >
      {() => (
        <>
          <CausePicker causes={causes.map(causeCandidate)} value={causeId} onPick={setPicked} />
          <StrengthSelect label={t('observation.causeStrength')} value={strength} onChange={setStrength} />
        </>
      )}
    </FormDialog>
  )
}
