import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { Assignment } from '#renderer/model/kinds/assignment.ts'
import { dayBefore, isDay } from '#renderer/model/kinds/storedDays.ts'
import { useScopeSession } from '#renderer/session/useScopeSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

interface EndOnProps {
  readonly held: Assignment
  /** Its name. */
  readonly role: string
  readonly day: string
}

/** Ends an assignment on a last day. */
export function EndOn({ held, role, day }: EndOnProps) {
  const { t, language } = useStrings()
  const people = usePersonNames()
  const { dispatch } = useScopeSession()
  const { todayDay } = useParts()
  const [lastDay, setLastDay] = useState<string>()
  const close = () => setLastDay(undefined)
  const { id, from = '' } = held
  const isEarly = isDay(lastDay) && lastDay < from
  const ready = isDay(lastDay) && !isEarly
  const end = () => {
    if (ready && dispatch({ type: 'assignment.update', id, patch: { until: lastDay } }) !== undefined) close()
  }
  return (
    <>
      <Button variant="quiet" onClick={() => setLastDay(endDay(held, day, todayDay))}>
        {t('chart.assignmentEndAsk')}
      </Button>
      {lastDay !== undefined && (
        <Dialog
          open
          title={t('chart.assignmentEndTitle', { person: people.text(held.person), role })}
          onClose={close}
          onSubmit={end}
          actions={{
            cancel: { label: t('assign.cancel'), onClick: close },
            outcome: {
              label: t('chart.assignmentEndOn'),
              type: 'submit',
              reason: ready ? undefined : t('chart.assignmentLastDay'),
            },
          }}
        >
          <DateField
            autoFocus
            label={t('chart.assignmentLastDay')}
            hint={t('chart.assignmentEndBody')}
            value={lastDay}
            error={isEarly && t('chart.assignmentEndEarly', { day: formatDay(from, language) })}
            onChange={setLastDay}
          />
        </Dialog>
      )}
    </>
  )
}

/** The last day that is offered: before the one looked at where that is still to come, and never before the first. */
export function endDay({ from = '' }: Assignment, day: string, today: string): string {
  const offered = day > today ? dayBefore(day) : today
  return from > offered ? from : offered
}
