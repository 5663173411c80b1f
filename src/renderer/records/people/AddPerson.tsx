import './addPerson.css'
import { type KeyboardEvent, useMemo, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import { type PossibleDuplicate, possibleDuplicates } from '#renderer/model/people/duplicateFinder.ts'
import { PERSON_KINDS, type RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { shownEntry, shownText } from '#renderer/model/people/shownPerson.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { KIND_LABEL, SIGN_LABEL, tellsApart } from './personWords.ts'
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
export function AddPerson({ register, saying, onAdded, onUse, onCancel, initialName = '' }: AddPersonProps) {
  const { t } = useStrings()
  const [name, setName] = useState(initialName.trim())
  const [email, setEmail] = useState('')
  const [kind, setKind] = useState<RegisterEntry['kind']>('internal')
  const [adding, setAdding] = useState(false)
  const { people } = register
  const similar = useMemo(
    () => possibleDuplicates({ name, ...(email.trim() && { email }) }, people ?? []),
    [name, email, people],
  )
  const [first] = similar
  const isNamed = name.trim() !== ''

  async function add() {
    if (adding || !isNamed) return
    setAdding(true)
    const person = { name, kind, ...(email.trim() && { email }) }
    const added = await saying.run(register.add(person), () => t('people.addDone', { name: name.trim() }))
    setAdding(false)
    if (added) onAdded(added.person.id)
  }
  const onKeyDown = (press: KeyboardEvent) => {
    if (press.key !== 'Enter') return
    claimKey(press)
    if (first && !adding) onUse(first.person.id)
    else void add()
  }

  return (
    <div role="group" aria-label={t('people.add')} className="people-add">
      <TextField autoFocus label={t('people.name')} value={name} onChange={setName} onKeyDown={onKeyDown} />
      <TextField label={t('people.email')} value={email} onChange={setEmail} onKeyDown={onKeyDown} />
      <Segmented
        label={t('people.kind')}
        value={kind}
        options={PERSON_KINDS.map((value) => ({ value, label: t(KIND_LABEL[value]) }))}
        onChange={setKind}
      />
      {first ? (
        <Similar similar={similar} register={register} onUse={onUse} />
      ) : (
        name.trim().length >= TELLING_NAME && <FieldText>{t('people.noOneLike')}</FieldText>
      )}
      <FieldText>{t('people.notAStep')}</FieldText>
      <div className="people-add__foot">
        <Button variant="quiet" onClick={onCancel}>
          {t('people.cancel')}
        </Button>
        <Button
          variant={first ? 'plain' : 'primary'}
          working={adding}
          disabled={!isNamed}
          onClick={() => void add()}
        >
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
              {shownText(shownEntry(person), t)} · {tellsApart(person, register, t)} ·{' '}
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
