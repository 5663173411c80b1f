import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { tellsApart } from '#renderer/records/people/personWords.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { plural } from '#shared/words/translate.ts'

import { standingText } from '../peopleRows.ts'
import { UNREAD, usePointsAt } from '../reader/usePersonFound.ts'

/** What tells two entries of one name apart, and how much depends on each. */
export function useCardWords(person: RegisterEntry): string {
  const { t, language } = useStrings()
  const { people: register } = useParts()
  const found = usePointsAt(person.id)
  const count = found && found !== UNREAD ? found.pointers.length + found.byRule.length : undefined
  return [
    person.state === 'left' && standingText(person, register.today, t, language),
    tellsApart(person, register, t),
    person.kind === 'external' && t('people.kindExternal'),
    register.linked?.(person.id) === true && t('people.account'),
    found === UNREAD && t('people.namedOnUnread'),
    count === 0 && t('people.namedOnNothing'),
    !!count && plural(t, { one: 'people.namedOnOne', other: 'people.namedOnOther' }, count),
  ]
    .filter(Boolean)
    .join(' · ')
}
