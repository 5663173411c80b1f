import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { StepLadder } from '#renderer/kit/recordPage/StepLadder.tsx'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { addDays } from '#renderer/model/kinds/storedDays.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { DEFAULT_POLICY, forgetDay, removeDay } from '#renderer/model/repositories/namesPolicy.ts'
import { mayDo } from '#renderer/records/people/personRights.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePeoplePage } from '../peoplePage.ts'

/** What has happened since somebody left, and what is still to come. */
export function LeavingSteps({ person }: { readonly person: RegisterEntry }) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { ask } = usePeoplePage()
  const { id, state, leftOn = '', forgottenOn } = person
  if (state === 'active') return null

  const { policy = DEFAULT_POLICY, today, held } = register
  const isForgotten = state === 'forgotten'
  const forgets = isForgotten ? forgottenOn : forgetDay(person, policy)
  const removes = removeDay(person, policy) ?? (forgets && addDays(forgets, policy.removeAfterDays))
  const on = (day = '') => formatDay(day, language)
  const isStillHere = isForgotten ? leftOn > today : leftOn >= today
  const isHeld = !isForgotten && held?.(id) === true
  const isDue = !isForgotten && forgets !== undefined && forgets <= today
  return (
    <section className="people-leaving">
      <StepLadder
        label={t('people.leavingSteps')}
        steps={[
          {
            id: 'left',
            label: t(isStillHere ? 'people.stepLeavesOn' : 'people.stepLeftOn', { day: on(leftOn) }),
            state: isStillHere ? 'current' : 'done',
          },
          {
            id: 'forgotten',
            label: t('people.stepForgottenOn', { day: on(forgets) }),
            state: isForgotten ? 'done' : isStillHere ? 'todo' : 'current',
          },
          {
            id: 'removed',
            label: t('people.stepRemovedOn', { day: on(removes) }),
            state: isForgotten ? 'current' : 'todo',
          },
        ]}
      />
      {isForgotten && <p>{t('people.forgottenNote', { remove: on(removes) })}</p>}
      {isHeld && <strong>{t('people.heldSignedIn')}</strong>}
      {isDue && !isHeld && <strong>{t('people.leftDue')}</strong>}
      {!isForgotten && (
        <div>
          {mayDo(register, 'leave', id) && (
            <Button size="small" onClick={() => ask({ kind: 'takeBack', person })}>
              {t('people.takeBackLeavingAsk')}
            </Button>
          )}
          {isHeld && mayDo(register, 'forget', id) && (
            <Button size="small" onClick={() => ask({ kind: 'forget', person })}>
              {t('people.forgetAsk')}
            </Button>
          )}
        </div>
      )}
    </section>
  )
}
