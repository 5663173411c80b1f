/*
 * Renders a role as a card of its own, with a tick, a note on how it relates to the model, and its
 * purpose. A button that counts the duties unfolds the full list beneath it.
 */
import { useId, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { CaretIcon } from '#renderer/kit/icons/ActIcons.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { plural } from '#shared/words/translate.ts'

import type { RoleEntry } from './builtIn/library.ts'
import { EntryNote } from './EntryNote.tsx'
import { EntryTick } from './EntryTick.tsx'
import { RoleAnswers } from './RoleAnswers.tsx'

/** A role that stands in no unit type of its library, and is chosen by itself. */
export function LooseRole({ role }: { readonly role: RoleEntry }) {
  const { t, language } = useStrings()
  const [isOpen, open] = useState(false)
  // Links the button to the list it unfolds. The button names this id only while the list is open,
  // since no element has it otherwise.
  const id = useId()
  const { entry, name, purpose, duties, manages } = role
  return (
    <li className="operating-card">
      <EntryTick entry={entry} name={name[language]} />
      {manages && <small>{t('operating.managesBadge')}</small>}
      <EntryNote entry={entry} />
      <p>{purpose[language]}</p>
      <Button
        variant="quiet"
        size="small"
        icon={<CaretIcon />}
        aria-expanded={isOpen}
        aria-controls={isOpen ? id : undefined}
        onClick={() => open(!isOpen)}
      >
        {plural(t, { one: 'operating.answersCountOne', other: 'operating.answersCountOther' }, duties.length)}
      </Button>
      {isOpen && <RoleAnswers role={role} id={id} />}
    </li>
  )
}
