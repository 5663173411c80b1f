/*
 * Shows a button with the number of pairs told apart, which opens and closes the list of them.
 * Each line names both people and the day of the answer, and has a button that asks the register
 * to take the answer back. The list itself comes from the caller, so nothing is removed from it
 * here.
 */
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { formatDay } from '#renderer/model/days/dayWords.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'
import { plural } from '#shared/words/translate.ts'

import { usePeoplePage } from '../peoplePage.ts'
import type { Reviewable } from './useReviewable.ts'

/** The pairs that were told apart. Taken back, a pair is offered again. */
export function Answered({ answered }: Pick<Reviewable, 'answered'>) {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const { saying } = usePeoplePage()
  const names = usePersonNames()
  const [isOpen, setOpen] = useState(false)
  return (
    <>
      <Button
        size="small"
        variant="quiet"
        data-guide="people.answered"
        aria-expanded={isOpen}
        onClick={() => setOpen(!isOpen)}
      >
        {plural(t, { one: 'people.answeredOne', other: 'people.answeredOther' }, answered.length)}
      </Button>
      {isOpen && (
        <ul className="people-review__answered">
          {answered.map(({ a, b, on }) => {
            // The pair holds references and not entries, so names are looked up on drawing. The
            // same words serve the line, the button's label and the message afterwards.
            const words = { one: names.text(pickedPerson(a)), other: names.text(pickedPerson(b)) }
            // Both references go into the key, because one person can stand in several pairs.
            return (
              <li key={`${a}|${b}`}>
                {t('people.answeredPair', words)}{' '}
                <small>{t('people.answeredOn', { day: formatDay(on, language) })}</small>
                <Button
                  size="small"
                  aria-label={t('people.takeBackPair', words)}
                  onClick={() =>
                    void saying.run(register.takeBackDistinct(a, b), () => t('people.takenBack', words))
                  }
                >
                  {t('people.takeBack')}
                </Button>
              </li>
            )
          })}
        </ul>
      )}
    </>
  )
}
