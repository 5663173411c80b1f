import type { KeyboardEvent } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { Segmented } from '#renderer/kit/pages/Segmented.tsx'
import type { RegisterEntry } from '#renderer/model/people/registerEntry.ts'
import { PERSON_KINDS } from '#shared/vocabulary.ts'

import { KIND_LABEL } from './personWords.ts'

/** A person as they are being written; without an address it is empty. */
export interface PersonTyped {
  readonly name: string
  readonly email: string
  readonly kind: RegisterEntry['kind']
}

interface PersonFieldsProps {
  readonly value: PersonTyped
  readonly onChange: (person: PersonTyped) => void
  readonly onKeyDown?: (press: KeyboardEvent) => void
  readonly emailHint?: string | undefined
}

export function PersonFields({ value, onChange, onKeyDown, emailHint }: PersonFieldsProps) {
  const { t } = useStrings()
  return (
    <>
      <TextField
        autoFocus
        label={t('people.name')}
        value={value.name}
        onChange={(name) => onChange({ ...value, name })}
        onKeyDown={onKeyDown}
      />
      <TextField
        label={t('people.email')}
        hint={emailHint}
        value={value.email}
        onChange={(email) => onChange({ ...value, email })}
        onKeyDown={onKeyDown}
      />
      <Segmented
        label={t('people.kind')}
        value={value.kind}
        options={PERSON_KINDS.map((kind) => ({ value: kind, label: t(KIND_LABEL[kind]) }))}
        onChange={(kind) => onChange({ ...value, kind })}
      />
    </>
  )
}
