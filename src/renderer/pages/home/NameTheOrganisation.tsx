import { useState } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

interface NameProps {
  readonly save: string
  readonly autoFocus?: boolean
}

/** Gives the organisation its first name. */
export function NameTheOrganisation({ save, autoFocus }: NameProps) {
  const { t } = useStrings()
  const { organisation } = useParts()
  const [typed, setTyped] = useState('')
  const name = typed.trim()
  useDraft(name !== '')
  const give = () => name !== '' && organisation.nameOrganisation?.(name)
  return (
    <div className="home__naming">
      <TextInput
        autoFocus={autoFocus === true}
        aria-label={t('org.nameThis')}
        placeholder={t('org.nameThis')}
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
