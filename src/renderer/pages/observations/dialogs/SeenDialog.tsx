import { useState } from 'react'

import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { seenDayProblem, seenFrom } from '#renderer/model/analysis/observationStates.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { isDay } from '#renderer/model/kinds/storedDays.ts'

import { type DialogSubject, FormDialog, type RecordDialogProps } from './FormDialog.tsx'

interface SeenDialogProps extends RecordDialogProps<{ readonly date: string; readonly note: string }> {
  readonly subject: DialogSubject & { readonly firstSeen: string }
  readonly today: string
}

/** Says that an observation was made again. */
export function SeenDialog({ subject, today, onConfirm, onClose }: SeenDialogProps) {
  const { t, language } = useStrings()
  const { firstSeen } = subject
  const [date, setDate] = useState(today)
  const [note, setNote] = useState('')
  const problem = isDay(date) ? seenDayProblem({ date: firstSeen }, date, today) : 'missing'
  const said = {
    missing: () => t('observation.formDateMissing'),
    future: () => t('observation.seenFuture'),
    beforeFirst: () => t('observation.seenBeforeFirst', { date: formatDay(firstSeen, language) }),
  }
  return (
    <FormDialog
      title={t('observation.seenTitle', { name: subject.label })}
      intro={t('observation.seenBody')}
      written={note.trim() !== '' || date !== today}
      problems={Number(problem !== undefined)}
      submit={{ label: t('observation.seenAgain'), testId: 'seen-confirm' }}
      confirm={() => onConfirm({ date, note: note.trim() })}
      onClose={onClose}
    >
      {(pressed) => (
        <>
          <DateField
            label={t('observation.seenDate')}
            required
            // A day that cannot be is said at once, one that is still being typed only when it is needed.
            error={problem && (pressed || problem !== 'missing') && said[problem]()}
            min={seenFrom(firstSeen, today)}
            max={today}
            value={date}
            onChange={setDate}
            data-testid="seen-date"
          />
          <TextField
            label={t('observation.seenNote')}
            rows={2}
            autoFocus
            value={note}
            onChange={setNote}
            data-testid="seen-note"
          />
        </>
      )}
    </FormDialog>
  )
}
