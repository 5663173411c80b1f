import './personPicker.css'
import { useState } from 'react'

import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import {
  isPicked,
  personRefOf,
  pickedPerson,
  type PersonReference,
  refText,
} from '#renderer/model/kinds/personReference.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { AddPerson } from './AddPerson.tsx'
import { PersonChip } from './PersonChip.tsx'
import { PersonNameBox, type PersonNameBoxProps } from './PersonNameBox.tsx'
import { mayDo } from './personRights.ts'
import { personSaid } from './personSaid.ts'
import { useSaying } from './useSaying.ts'

export interface PersonRefFieldProps extends Omit<PersonNameBoxProps, 'onNew' | 'typed'> {
  readonly value: PersonReference | undefined
}

/** Names a person: somebody of the register, or a name in plain words. */
export function PersonRefField(props: PersonRefFieldProps) {
  const { value, names, onChange, autoFocus = false } = props
  const [newName, setNewName] = useState<string>()
  // What takes the place of the focused part takes the focus as well.
  const [isUsed, setIsUsed] = useState(autoFocus)
  const change = (next: PersonReference | undefined) => {
    setIsUsed(true)
    onChange(next)
  }
  const { access } = names
  const pick = (id: string) => {
    setNewName(undefined)
    change(pickedPerson(id))
  }

  if (isPicked(value)) return <Picked {...props} value={value} onChange={change} autoFocus={isUsed} />
  if (access && newName !== undefined) {
    const goBack = () => {
      setNewName(undefined)
      // As if the field had been left, in which the name was typed.
      if (newName.trim() !== (refText(value) ?? '')) change(personRefOf(newName.trim()))
    }
    return <NewPerson register={access} name={newName} onPick={pick} onCancel={goBack} />
  }
  const mayAdd = access && !props.disabled && mayDo(access, 'add')
  return (
    <PersonNameBox
      {...props}
      typed={refText(value) ?? ''}
      onChange={change}
      onNew={mayAdd ? setNewName : undefined}
      autoFocus={isUsed}
    />
  )
}

type PickedProps = Pick<
  PersonRefFieldProps,
  'autoFocus' | 'disabled' | 'error' | 'helperText' | 'label' | 'names' | 'onChange' | 'variant'
> & { readonly value: PersonReference }

/** Whoever is named, to be read or taken away. */
function Picked(props: PickedProps) {
  const { value, names, label, onChange, disabled, variant, error, helperText, autoFocus } = props
  const { t } = useStrings()
  return (
    <div className="people-field" role="group" aria-label={label}>
      {variant !== 'row' && <span className="people-field__label">{label}</span>}
      <PersonChip
        name={personSaid(names, value, t('people.you'))}
        onRemove={disabled ? undefined : () => onChange(undefined)}
        autoFocus={autoFocus}
      />
      {helperText && <FieldText error={error}>{helperText}</FieldText>}
    </div>
  )
}

interface NewPersonProps {
  readonly register: PeopleRegister
  readonly name: string
  readonly onPick: (id: string) => void
  readonly onCancel: () => void
}

function NewPerson({ register, name, onPick, onCancel }: NewPersonProps) {
  const saying = useSaying()
  return (
    <div className="people-field">
      <AddPerson
        register={register}
        saying={saying}
        initialName={name}
        onAdded={onPick}
        onUse={onPick}
        onCancel={onCancel}
      />
      {saying.said?.tone === 'error' && (
        <p key={saying.said.key} role="alert" className="people-field__error">
          {saying.said.text}
        </p>
      )}
    </div>
  )
}
