import { useState } from 'react'

import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { ExperimentOutcome } from '#renderer/model/kinds/experiment.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'
import { OUTCOME_LABEL } from '#renderer/records/recordWords/solutionWords.ts'
import { stateInSentence } from '#shared/words/labelForms.ts'

import { type DialogSubject, FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface ConcludeDialogProps extends RecordDialogProps<{ readonly result: string; readonly to: string }> {
  readonly subject: DialogSubject & {
    readonly outcome: ExperimentOutcome
    readonly from?: string | undefined
    /** What was written of it so far. */
    readonly result?: string | undefined
  }
  readonly today: string
}

/** Says what came out of an experiment, and when it ended. */
export function ConcludeDialog({ subject, today, onConfirm, onClose }: ConcludeDialogProps) {
  const { t, language } = useStrings()
  const { label: name, outcome, from, result: before = '' } = subject
  const [result, setResult] = useState(before)
  const [to, setTo] = useState(today)
  const isBlank = result.trim() === ''
  const isEarly = isDay(from) && isDay(to) && to < from
  const isWrongDay = isEarly || !isDay(to)
  return (
    <FormDialog
      title={t('solution.concludeTitle', { name, outcome: stateInSentence(t(OUTCOME_LABEL[outcome])) })}
      written={result.trim() !== before.trim() || to !== today}
      problems={Number(isBlank) + Number(isWrongDay)}
      submit={{ label: t('solution.concludeConfirm'), testId: 'conclude-confirm' }}
      confirm={() => onConfirm({ result: result.trim(), to })}
      onClose={onClose}
    >
      {(pressed) => (
        <>
          <TextField
            label={t('solution.result')}
            required
            hint={t('solution.concludeResultHelp')}
            error={pressed && isBlank && t('solution.resultMissing')}
            rows={3}
            autoFocus
            value={result}
            onChange={setResult}
            data-testid="conclude-result"
          />
          <DateField
            label={t('solution.toField')}
            required
            error={
              isEarly
                ? t('solution.concludeBeforeFrom', { date: formatDay(from, language) })
                : pressed && isWrongDay && t('observation.formDateMissing')
            }
            min={from}
            value={to}
            onChange={setTo}
            data-testid="conclude-to"
          />
        </>
      )}
    </FormDialog>
  )
}
