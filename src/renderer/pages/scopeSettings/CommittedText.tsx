import type { KeyboardEvent } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

import { NotKept } from './NotKept.tsx'
import { type FieldGiven, useFieldLanding } from './useFieldLanding.ts'

interface CommittedTextProps extends Pick<FieldGiven<string>, 'field' | 'held' | 'undo'> {
  readonly label: string
  readonly hint: string
  readonly readOnly: boolean
  readonly required?: boolean
}

/** One line that is written when it is left, or on Enter. */
export function CommittedText({ label, hint, readOnly, required, ...given }: CommittedTextProps) {
  const { value, notLanded, ...landing } = useFieldLanding({ ...given, said: (text) => text.trim() })
  const commit = () => (required && value.trim() === '' ? landing.putBack() : landing.commit())
  const press = (event: KeyboardEvent) => {
    if (event.key === 'Enter') commit()
    if (event.key !== 'Escape' || value === given.held) return
    claimKey(event)
    landing.putBack()
  }
  return (
    <div>
      <TextField
        label={label}
        hint={hint}
        value={value}
        readOnly={readOnly}
        required={required}
        onChange={landing.change}
        onBlur={commit}
        onKeyDown={press}
      />
      <NotKept notLanded={notLanded} />
    </div>
  )
}
