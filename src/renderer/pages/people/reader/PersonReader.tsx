import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { HeldList } from '#renderer/kit/propertyRows/HeldList.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { HeldAssignment } from '#renderer/model/treeIndex/personInOrganisation.ts'
import { heldOn } from '#renderer/records/people/heldOnDay.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { HeldItem } from './HeldItem.tsx'
import { LeavingSteps } from './LeavingSteps.tsx'
import { NamedOn } from './NamedOn.tsx'
import { Reporting } from './Reporting.tsx'
import { UNREAD, usePointsAt } from './usePersonFound.ts'

/** What a person holds on the day that is looked at, and what else names them. */
export function PersonReader({ person }: { readonly person: RegisterEntry }) {
  const { t, language } = useStrings()
  const { assignmentsOf, today } = useParts().people
  const { day } = usePeoplePage()
  const pointsAt = usePointsAt(person.id)
  const { now, later, before } = heldOn(assignmentsOf?.(person.id) ?? [], day)
  return (
    <div className="people-reader">
      <LeavingSteps person={person} />
      <HeldList
        label={
          day === today ? t('people.holdsToday') : t('people.holdsOn', { day: formatDay(day, language) })
        }
        rows={[]}
        none={now.length === 0 ? t('people.holdsNothing') : undefined}
      >
        <HeldItems held={now} />
      </HeldList>
      <Reporting id={person.id} holdsAny={now.length > 0} />
      {pointsAt === UNREAD ? (
        <p role="alert">{t('people.foundUnread')}</p>
      ) : (
        pointsAt && <NamedOn pointsAt={pointsAt} isApart={person.state === 'forgotten'} />
      )}
      <BeforeAndLater before={before} later={later} />
    </div>
  )
}

function HeldItems({ held }: { readonly held: readonly HeldAssignment[] }) {
  return (
    held.length > 0 && (
      <ul>
        {held.map((one) => (
          <HeldItem key={one.id} held={one} />
        ))}
      </ul>
    )
  )
}

interface BeforeAndLaterProps {
  readonly before: readonly HeldAssignment[]
  readonly later: readonly HeldAssignment[]
}

function BeforeAndLater({ before, later }: BeforeAndLaterProps) {
  const { t } = useStrings()
  const [isOpen, setOpen] = useState(false)
  const isNothing = before.length + later.length === 0
  return (
    <HeldList
      label={t('people.beforeAndLater')}
      rows={[]}
      none={isNothing ? t('people.nothingElse') : undefined}
    >
      {!isNothing && (
        <Button size="small" variant="quiet" aria-expanded={isOpen} onClick={() => setOpen(!isOpen)}>
          {t('people.beforeAndLaterCount', { before: before.length, later: later.length })}
        </Button>
      )}
      {isOpen && later.length > 0 && <strong>{t('people.willHold')}</strong>}
      {isOpen && <HeldItems held={later} />}
      {isOpen && before.length > 0 && <strong>{t('people.heldBefore')}</strong>}
      {isOpen && <HeldItems held={before} />}
    </HeldList>
  )
}
