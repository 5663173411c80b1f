import './addPerson.css'
import { type KeyboardEvent, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { OWN_ANSWER, useHeldAnswer } from '#renderer/kit/fields/useHeldAnswer.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type PossibleDuplicate, possibleDuplicates } from '#renderer/model/people/duplicateFinder.ts'
import { entryText } from '#renderer/model/people/shownPerson.ts'
import { useLanding } from '#renderer/shell/notKept/useLanding.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { PersonFields, type PersonTyped } from './PersonFields.tsx'
import { SIGN_LABEL, tellsApart } from './personWords.ts'
import type { Saying } from './useSaying.ts'

export interface AddPersonProps {
  readonly register: Pick<PeopleRegister, 'add' | 'assignmentsOf' | 'people' | 'today' | 'withheld'>
  readonly saying: Saying
  readonly onAdded: (id: string) => void
  /** The person is somebody whom the register has. */
  readonly onUse: (id: string) => void
  readonly onCancel: () => void
  readonly initialName?: string
}

/** With fewer letters typed, “nobody is called so” would tell the person nothing. */
const TELLING_NAME = 3

/** Adds somebody to the register, unless they turn out to be there already. */
export function AddPerson(asked: AddPersonProps) {
  const { register, saying, onAdded, onCancel, initialName = '' } = asked
  const { t } = useStrings()
  const [person, setPerson] = useState<PersonTyped>({ name: initialName.trim(), email: '', kind: 'internal' })
  const { name, email, kind } = person
  const { land, letGo, working: adding } = useLanding()
  const endDraft = useDraft(name.trim() !== initialName.trim() || email.trim() !== '')
  const { people } = register
  const similar = useMemo(
    () => possibleDuplicates({ name, ...(email.trim() && { email }) }, people ?? []),
    [name, email, people],
  )
  const [first] = similar
  const isNamed = name.trim() !== ''
  const [group, setGroup] = useState<HTMLDivElement | null>(null)
  const held = useHeldAnswer(group?.querySelector('input') ?? null, isNamed)

  function add() {
    if (!isNamed) return
    const given = { name, kind, ...(email.trim() && { email }) }
    const others = similar.map((each) => each.person.id)
    land(
      () => saying.run(register.add(given, others), () => t('people.addDone', { name: name.trim() })),
      (added) => {
        endDraft()
        if (added) onAdded(added.person.id)
        else onCancel()
      },
    )
  }
  function correct(next: PersonTyped) {
    // Another try could still add them as they stood here before, and nothing would take that back.
    letGo()
    setPerson(next)
  }
  function onUse(id: string) {
    letGo()
    asked.onUse(id)
  }
  const onKeyDown = (press: KeyboardEvent) => {
    if (press.key !== 'Enter') return
    claimKey(press)
    if (first && !adding) onUse(first.person.id)
    else add()
  }

  return (
    <div ref={setGroup} role="group" aria-label={t('people.add')} className="people-add" {...OWN_ANSWER}>
      <PersonFields value={person} onChange={correct} onKeyDown={onKeyDown} />
      {first ? (
        <Similar similar={similar} register={register} onUse={onUse} />
      ) : (
        name.trim().length >= TELLING_NAME && <FieldText>{t('people.noOneLike')}</FieldText>
      )}
      <FieldText>{t('people.notAStep')}</FieldText>
      {held.isAsked && <FieldText error>{t('people.addFirst')}</FieldText>}
      <div className="people-add__foot">
        <Button variant="quiet" onClick={onCancel}>
          {t('people.cancel')}
        </Button>
        <Button variant={first ? 'plain' : 'primary'} working={adding} disabled={!isNamed} onClick={add}>
          {t(first ? 'people.addAnyway' : 'people.addSave')}
        </Button>
      </div>
    </div>
  )
}

interface SimilarProps extends Pick<AddPersonProps, 'onUse' | 'register'> {
  readonly similar: readonly PossibleDuplicate[]
}

function Similar({ similar, register, onUse }: SimilarProps) {
  const { t } = useStrings()
  return (
    <div className="people-add__similar">
      <strong>{t('people.isItOne')}</strong>
      <ul>
        {similar.map(({ person, sign }, index) => (
          <li key={person.id}>
            <span>
              {entryText(person, t)} · {tellsApart(person, register, t)} ·{' '}
              <small>{t(SIGN_LABEL[sign])}</small>
            </span>
            <Button size="small" variant={index === 0 ? 'primary' : 'plain'} onClick={() => onUse(person.id)}>
              {t('people.useThis')}
            </Button>
          </li>
        ))}
      </ul>
      <FieldText>{t('people.addAnywayNote')}</FieldText>
    </div>
  )
}
