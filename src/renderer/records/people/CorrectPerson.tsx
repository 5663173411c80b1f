import './addPerson.css'
import { useMemo } from 'react'

import { WritingDialog } from '#renderer/kit/dialogs/WritingDialog.tsx'
import { useMergedDraft } from '#renderer/kit/drafts/useMergedDraft.ts'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { possibleDuplicates } from '#renderer/model/people/duplicateFinder.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { PersonFields, type PersonTyped } from './PersonFields.tsx'
import { SIGN_LABEL } from './personWords.ts'
import type { Saying } from './useSaying.ts'

interface CorrectPersonProps {
  readonly person: RegisterEntry
  readonly register: Pick<PeopleRegister, 'change' | 'distinct' | 'people' | 'withheld'>
  readonly saying: Saying
  readonly onClose: () => void
}

const writtenOf = ({ name = '', email = '', kind }: RegisterEntry): PersonTyped => ({ name, email, kind })

/** Puts right what the register says of somebody. */
export function CorrectPerson({ person, register, saying, onClose }: CorrectPersonProps) {
  const { t } = useStrings()
  const { people = [], distinct, withheld } = register
  const { id } = person
  // Colleagues may correct the same person meanwhile.
  const now = writtenOf(people.find((each) => each.id === id) ?? person)
  const { draft: typed, round, write, over } = useMergedDraft(now)
  const { land, letGo, working } = useLanding()
  const address = typed.email.trim()
  const similar = useMemo(
    () => possibleDuplicates({ name: typed.name, ...(address && { email: address }) }, people, id, distinct),
    [typed.name, address, people, id, distinct],
  )

  function save() {
    const merged = over(now)
    if (!merged) return
    const email = merged.email.trim()
    const patch = {
      ...(merged.name !== now.name && { name: merged.name }),
      ...(merged.kind !== now.kind && { kind: merged.kind }),
      // One that is withheld is not seen here, and must not be cleared by a correction of the name.
      ...(email !== now.email && { email: email || null }),
    }
    land(() => saying.run(register.change(id, patch), () => t('people.saved')), onClose)
  }
  function correct(next: PersonTyped) {
    // Another try of what stood here before would close the form over these words.
    letGo()
    write(next)
  }

  return (
    <WritingDialog
      size="m"
      title={t('people.correctTitle', { name: entryText(person, t) })}
      error={
        round > 0
          ? t('kit.draft.changedMeanwhile')
          : saying.said?.tone === 'error'
            ? saying.said.text
            : undefined
      }
      working={working}
      onClose={onClose}
      onSubmit={save}
      outcome={{ label: t('common.save'), type: 'submit', working }}
    >
      <PersonFields
        value={typed}
        onChange={correct}
        emailHint={withheld?.(id) ? t('people.emailWithheld') : undefined}
      />
      {similar.length > 0 && (
        <div className="people-add__similar">
          <strong>{t('people.correctSimilar')}</strong>
          <ul>
            {similar.map(({ person: other, sign }) => (
              <li key={other.id}>
                {entryText(other, t)} · {t(SIGN_LABEL[sign])}
              </li>
            ))}
          </ul>
          <FieldText>{t('people.correctSimilarNote')}</FieldText>
        </div>
      )}
      <FieldText>{t('people.notAStep')}</FieldText>
    </WritingDialog>
  )
}
