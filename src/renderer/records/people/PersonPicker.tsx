import { type KeyboardEvent, type ReactNode, useMemo, useRef, useState } from 'react'

import './personPicker.css'
import { Button } from '#renderer/kit/buttons/Button.tsx'
import { FieldText } from '#renderer/kit/fields/FieldText.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { FindField } from '#renderer/kit/list/FindField.tsx'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { personNames } from '#renderer/model/people/personNames.ts'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { AddPerson, type AddPersonProps } from './AddPerson.tsx'
import { PersonChip } from './PersonChip.tsx'
import { mayDo } from './personRights.ts'
import { personSaid } from './personSaid.ts'
import { pickable } from './pickable.ts'
import type { Saying } from './useSaying.ts'

const SHOWN = 8

export interface PersonPickerProps {
  readonly register: AddPersonProps['register'] & Pick<PeopleRegister, 'may' | 'me' | 'readOnly'>
  /** Says how adding somebody went. */
  readonly saying: Saying
  /** The id of whoever is picked. */
  readonly value: string | undefined
  readonly onChange: (id: string | undefined) => void
  /** A short fact beside a match, such as how much of their time is taken. */
  readonly note?: (person: RegisterEntry) => ReactNode
  /** The form for somebody new opens or closes, with buttons of its own. */
  readonly onAdding?: (adding: boolean) => void
}

/** Chooses somebody of the register, or adds them to it. */
export function PersonPicker(props: PersonPickerProps) {
  const { register, saying, value, onChange, note, onAdding } = props
  const { t } = useStrings()
  const [query, setQuery] = useState('')
  /** Absent before anybody was to be added. */
  const [isAdding, setIsAdding] = useState<boolean>()
  const list = useRef<HTMLUListElement>(null)
  const search = useRef<HTMLInputElement>(null)
  const { people, me, today } = register
  const names = useMemo(() => personNames({ people, me }, t), [people, me, t])
  const matches = useMemo(() => pickable(people ?? [], today, query), [people, today, query])
  const picked = value === undefined ? undefined : names.canonical(value)
  const said = (id: string) => personSaid(names, pickedPerson(id), t('people.you'))

  const adding = (next: boolean) => {
    setIsAdding(next)
    onAdding?.(next)
  }
  const pick = (id: string) => {
    onChange(id)
    adding(false)
    setQuery('')
    // The row goes with the query, and another Enter would pick whoever stands in its place.
    search.current?.focus()
  }
  const takeAway = () => {
    // The button goes with the person, and would take the focus with it.
    search.current?.focus()
    onChange(undefined)
  }
  const focusMatch = (at: number) => list.current?.querySelectorAll('button')[at]?.focus()
  const onSearchKey = (press: KeyboardEvent) => {
    const [only, ...others] = matches
    if (press.key === 'Enter' && query.trim() !== '' && only && others.length === 0) {
      claimKey(press)
      pick(only.id)
    } else if (press.key === 'ArrowDown') {
      press.preventDefault()
      focusMatch(0)
    }
  }
  const onMatchKey = (press: KeyboardEvent, at: number) => {
    if (press.key !== 'ArrowDown' && press.key !== 'ArrowUp') return
    press.preventDefault()
    if (press.key === 'ArrowDown') focusMatch(at + 1)
    else if (at > 0) focusMatch(at - 1)
    else search.current?.focus()
  }

  if (isAdding) {
    return (
      <AddPerson
        register={register}
        saying={saying}
        initialName={query}
        onAdded={pick}
        onUse={pick}
        onCancel={() => adding(false)}
      />
    )
  }
  return (
    <div className="people-picker">
      {value !== undefined && names.register?.has(value) && (
        <PersonChip name={said(value)} onRemove={takeAway} />
      )}
      <FindField
        fill
        ref={search}
        label={t('people.search')}
        // Of what comes back after that, the press that takes the new person away would be the first to take the focus.
        autoFocus={value === undefined || isAdding === false}
        value={query}
        onChange={setQuery}
        onKeyDown={onSearchKey}
      />
      {matches.length === 0 && query.trim() !== '' ? (
        <FieldText>{t('people.searchEmpty', { query: query.trim() })}</FieldText>
      ) : (
        <ul ref={list}>
          {matches.slice(0, SHOWN).map((person, at) => (
            <li key={person.id}>
              <button
                type="button"
                aria-current={person.id === picked || undefined}
                onClick={() => pick(person.id)}
                onKeyDown={(press) => onMatchKey(press, at)}
              >
                {said(person.id)}
                <small>{note?.(person)}</small>
              </button>
            </li>
          ))}
        </ul>
      )}
      {mayDo(register, 'add') && <Button onClick={() => adding(true)}>{t('people.newPerson')}</Button>}
    </div>
  )
}
