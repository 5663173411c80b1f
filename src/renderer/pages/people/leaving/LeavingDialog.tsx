/*
 * Holds two opposite questions: LeavingDialog records somebody's last day, and TakeBackDialog
 * undoes that. In the first, the day in the field drives everything shown: useEnding words what
 * happens to the roles, and the policy's periods give the days on which the name and then the rest
 * go. Both close before they call the register, and report the number of roles it returns.
 */
import { useState } from 'react'

import { Dialog } from '#renderer/kit/dialogs/Dialog.tsx'
import { DialogFacts } from '#renderer/kit/dialogs/DialogFacts.tsx'
import { DateField } from '#renderer/kit/fields/DateField.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { addDays, isDay } from '#renderer/model/kinds/storedDays.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { DEFAULT_POLICY } from '#renderer/model/repositories/namesPolicy.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { usePeoplePage } from '../peoplePage.ts'
import { useEnding } from './useEnding.ts'

/** Asks for somebody's last day, and says what that day ends and begins. */
export function LeavingDialog({ person }: { readonly person: RegisterEntry }) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { ask, day, saying } = usePeoplePage()
  // The page's day is only the starting value; from then on the field has its own state.
  const [lastDay, setLastDay] = useState(day)
  const { endsText, laterText } = useEnding(person, lastDay)
  // The default stands in while the register carries no policy, so both periods are there to
  // reckon with.
  const { policy = DEFAULT_POLICY } = register
  const name = entryText(person, t)
  const on = (each: string) => formatDay(each, language)
  // The two periods run one after the other: with keepNameDays at 30 and removeAfterDays at 60,
  // the name goes 30 days after the last day and the entry 90 days after it. This is reckoned even
  // while the field holds no valid day, so whatever shows it has to stand behind isValid.
  const forgets = addDays(lastDay, policy.keepNameDays)
  const isValid = isDay(lastDay)
  const close = () => ask(undefined)

  function leave() {
    // Keeps an invalid day from the register even if a submit arrives by another way than the
    // disabled button.
    if (!isValid) return
    close()
    // The message counts what the register says it ended, not what the dialog foretold.
    void saying.run(register.leave(person.id, lastDay), ({ ended }) =>
      plural(t, { one: 'people.leftDoneOne', other: 'people.leftDone' }, ended, {
        name,
        day: on(lastDay),
        forget: on(forgets),
      }),
    )
  }

  return (
    <Dialog
      open
      size="m"
      title={t('people.leaveTitle', { name })}
      onClose={close}
      onSubmit={leave}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t('people.markLeft'), type: 'submit', disabled: !isValid },
      }}
    >
      <DateField autoFocus label={t('people.lastDay')} value={lastDay} onChange={setLastDay} />
      <DialogFacts title={t('people.leaveEffects')}>
        <ul className="people-effects">
          {endsText && <li>{endsText}</li>}
          {laterText && <li>{laterText}</li>}
          {isValid && <li>{t('people.leaveForgets', { day: on(forgets) })}</li>}
          {isValid && (
            <li>{t('people.leaveRemoves', { day: on(addDays(forgets, policy.removeAfterDays)) })}</li>
          )}
        </ul>
      </DialogFacts>
      <FieldText>{t('people.leaveBack')}</FieldText>
    </Dialog>
  )
}

/** Asks before somebody who left is counted as still here. */
export function TakeBackDialog({ person }: { readonly person: RegisterEntry }) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { ask, saying } = usePeoplePage()
  // The type lets leftOn be absent, while formatDay is given a string.
  const words = { name: entryText(person, t), day: formatDay(person.leftOn ?? '', language) }
  const close = () => ask(undefined)

  function takeBack() {
    close()
    void saying.run(register.takeBackLeaving(person.id), ({ restored }) =>
      plural(t, { one: 'people.takenBackDoneOne', other: 'people.takenBackDone' }, restored, words),
    )
  }

  return (
    <Dialog
      open
      title={t('people.takeBackTitle', words)}
      onClose={close}
      actions={{
        cancel: { label: t('common.cancel'), onClick: close },
        outcome: { label: t('people.takeBackLeaving'), onClick: takeBack },
      }}
    >
      <p>{t('people.takeBackBody', words)}</p>
    </Dialog>
  )
}
