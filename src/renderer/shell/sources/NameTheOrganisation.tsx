import './nameTheOrganisation.css'
import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

import type { SettingsLanded } from '../parts/scopeSettings.ts'
import { useParts } from '../parts/useParts.ts'

interface NameProps {
  readonly label: string
  readonly save: string
  readonly autoFocus?: boolean
  /** What is said once the name is written. */
  readonly said?: (name: string) => SettingsLanded['said']
}

/** Gives the organisation its first name. */
export function NameTheOrganisation({ label, save, autoFocus = false, said }: NameProps) {
  const { t } = useStrings()
  const { organisation } = useParts()
  const [typed, setTyped] = useState('')
  const name = typed.trim()
  useDraft(name !== '')
  const give = () => name !== '' && organisation.nameOrganisation?.(name, said?.(name))
  return (
    <div className="naming">
      <TextInput
        autoFocus={autoFocus}
        aria-label={label}
        placeholder={label}
        data-guide="first.name"
        value={typed}
        onChange={({ target }) => setTyped(target.value)}
        onKeyDown={({ key }) => key === 'Enter' && give()}
      />
      <Button variant="primary" reason={name === '' ? t('picker.nameFirst') : undefined} onClick={give}>
        {save}
      </Button>
    </div>
  )
}
