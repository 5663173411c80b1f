import './personPicker.css'
import Autocomplete from '@mui/material/Autocomplete'
import { type ReactNode, useMemo, useRef, useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { FieldBox } from '#renderer/kit/fields/FieldBox.tsx'
import { type GroupedPickerOption, pickerList } from '#renderer/kit/fields/pickerList.tsx'
import { enterSearches } from '#renderer/kit/keys/enterSearches.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { type PersonReference, personRefOf, pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { queryTokens } from '#renderer/model/lists/searchStems.ts'
import type { PersonNames } from '#renderer/model/people/personNames.ts'
import type { PeopleRegister } from '#renderer/shell/people/usePeopleRegister.ts'

import { namedFirst, pickable } from './pickable.ts'

export interface PersonNameBoxProps {
  /** The name in plain words. */
  readonly typed: string
  readonly names: PersonNames<PeopleRegister>
  readonly label: string
  readonly onChange: (reference: PersonReference | undefined) => void
  /** In a row that is labelled already the label only names the field. */
  readonly variant?: 'field' | 'row'
  /** Hands a typed name over when the field is left, and not at each letter. */
  readonly commit?: 'blur'
  readonly disabled?: boolean
  readonly required?: boolean
  readonly error?: boolean
  readonly helperText?: ReactNode
  readonly autoFocus?: boolean
  /** Adds somebody to the register, who begins with the name typed so far. */
  readonly onNew?: ((name: string) => void) | undefined
}

/** A field for a name, which offers whom the register has. */
export function PersonNameBox(props: PersonNameBoxProps) {
  const { typed, names, label, onChange, commit, variant, disabled = false } = props
  const { required = false, error = false, helperText, autoFocus = false, onNew } = props
  const { t } = useStrings()
  const [text, setText] = useState(typed)
  const [given, setGiven] = useState(typed)
  if (given !== typed) {
    setGiven(typed)
    // What somebody is typing stays, whomever others name meanwhile.
    if (text === given) setText(typed)
  }
  useDraft(commit === 'blur' && text.trim() !== typed.trim())
  // Leaving the field after a choice must not put the typed letters in its place.
  const isPicked = useRef(false)
  const { people, today = '' } = names.access ?? {}
  const options = useMemo(
    () =>
      pickable(people ?? [], today).map(({ id, email }): GroupedPickerOption => ({
        id,
        label: names.text(pickedPerson(id)),
        note: email,
      })),
    [people, today, names],
  )
  const leave = () => {
    const name = text.trim()
    if (!isPicked.current && name !== typed && !leaveAsked()) onChange(personRefOf(name))
  }

  const box = (
    <Autocomplete
      {...pickerList}
      filterOptions={(all, typing) =>
        namedFirst(pickerList.filterOptions(all, typing), typing.inputValue, ({ label: name }) => name)
      }
      freeSolo
      getOptionKey={(option) => (typeof option === 'string' ? option : option.id)}
      getOptionLabel={(option) => (typeof option === 'string' ? option : option.label)}
      isOptionEqualToValue={(one, other) => one === other}
      options={options}
      value={null}
      inputValue={text}
      disabled={disabled}
      size="small"
      fullWidth
      forcePopupIcon={false}
      onInputChange={(_, next, reason) => {
        if (reason !== 'input' && reason !== 'clear') return
        setText(next)
        isPicked.current = false
        if (commit !== 'blur') onChange(personRefOf(next))
      }}
      onChange={(_, chosen) => {
        if (chosen === null) return
        isPicked.current = true
        const person = typeof chosen === 'string' ? whoIsMeant(chosen, options) : chosen
        onChange(person ? pickedPerson(person.id) : personRefOf(text.trim()))
      }}
      onKeyDown={(press) => {
        // The list tells nothing of an emptied field, which is an answer as well.
        if (press.key === 'Enter' && text === '') leave()
        const isOffering =
          press.target instanceof Element && press.target.getAttribute('aria-expanded') === 'true'
        // A name that finds nobody is an answer itself.
        enterSearches(press, isOffering ? '' : text)
      }}
      onBlur={leave}
      renderInput={(input) => (
        <FieldBox
          {...input}
          {...(variant !== 'row' && { label })}
          required={required}
          error={error}
          helperText={helperText}
          autoFocus={autoFocus}
          slotProps={{ ...input.slotProps, htmlInput: { ...input.slotProps.htmlInput, 'aria-label': label } }}
        />
      )}
    />
  )
  return (
    <div className="people-field">
      {box}
      {onNew && (
        <Button
          size="small"
          variant="quiet"
          // The field is not left by this press, which would hand over a name that is about to be picked.
          onMouseDown={(press) => press.preventDefault()}
          onClick={() => onNew(text)}
        >
          {t('people.newPerson')}
        </Button>
      )}
    </div>
  )
}

/**
 * The only one of that name, or else whose name begins so. Initials and teams are names in plain words, so one word has
 * to be whole.
 */
function whoIsMeant(typed: string, people: readonly GroupedPickerOption[]): GroupedPickerOption | undefined {
  const words = queryTokens(typed)
  const named = people.filter(({ label }) => queryTokens(label).join(' ') === words.join(' '))
  if (named.length > 0) return named.length === 1 ? named[0] : undefined
  const [only, ...others] = people.filter(({ label }) => {
    const name = queryTokens(label)
    const isBegun = words.every((word) => name.some((each) => each.startsWith(word)))
    return isBegun && words.some((word) => name.includes(word))
  })
  return others.length === 0 ? only : undefined
}
