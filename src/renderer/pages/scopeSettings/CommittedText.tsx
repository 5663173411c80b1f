import type { KeyboardEvent } from 'react'

import { TextField } from '#renderer/kit/fields/TextField.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import type { SettingsApplied } from '#renderer/shell/parts/scopeSettings.ts'

import { NotKept } from './NotKept.tsx'
import { useFieldLanding } from './useFieldLanding.ts'

interface CommittedTextProps {
  readonly label: string
  readonly hint: string
  readonly held: string
  readonly readOnly: boolean
  readonly required?: boolean
  readonly apply: (text: string) => Promise<SettingsApplied>
}

/** One line that is written when it is left, or on Enter. */
export function CommittedText({ label, hint, held, readOnly, required, apply }: CommittedTextProps) {
  const field = useFieldLanding({ held, said: (text) => text.trim(), apply: (text) => apply(text.trim()) })
  const { value, notLanded } = field
  const commit = () => (required && value.trim() === '' ? field.putBack() : field.commit())
  const press = (event: KeyboardEvent) => {
    if (event.key === 'Enter') commit()
    if (event.key !== 'Escape' || value === held) return
    claimKey(event)
    field.putBack()
  }
  return (
    <div>
      <TextField
        label={label}
        hint={hint}
        value={value}
        readOnly={readOnly}
        required={required}
        onChange={field.change}
        onBlur={commit}
        onKeyDown={press}
      />
      <NotKept notLanded={notLanded} />
    </div>
  )
}
