/*
 * Lists the duties of a library role, each with its letter and the responsibility's name in the
 * reader's language. Names are looked up in the library of the dialog, because a duty holds only
 * an entry.
 */
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import { LETTER_WORD } from '../matrix/dutyWords.ts'
import type { RoleEntry } from './builtIn/library.ts'
import { useChoosing } from './choosing.ts'

interface RoleAnswersProps {
  readonly role: RoleEntry
  readonly id?: string
}

/** What a role of a library answers for and helps with. */
export function RoleAnswers({ role: { name, duties }, id }: RoleAnswersProps) {
  const { t, language } = useStrings()
  const { library } = useChoosing()
  const label = t('operating.answersFor', { role: name[language] })
  // Carries the id as well, so a button that points at it finds its target when there are no
  // duties.
  if (duties.length === 0) return <p id={id}>{t('operating.answersNone')}</p>
  return (
    <ul id={id} className="operating-duties" aria-label={label}>
      {duties.map(({ responsibility, raci }) => (
        <li key={responsibility}>
          <b title={t(LETTER_WORD[raci])}>{raci}</b>
          {library.responsibilities.find(({ entry }) => entry === responsibility)?.name[language]}
        </li>
      ))}
    </ul>
  )
}
