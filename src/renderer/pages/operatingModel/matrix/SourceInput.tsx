import { type KeyboardEvent, useRef, useState } from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { TextInput } from '#renderer/kit/fields/TextInput.tsx'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface SourceInputProps {
  readonly source: string
  readonly onChange: (source: string) => void
  readonly onDone: () => void
}

/** Where a letter was read. It is written as the field is left. */
export function SourceInput({ source, onChange, onDone }: SourceInputProps) {
  const { t } = useStrings()
  const [text, setText] = useState(source)
  const isGivenUp = useRef(false)
  useDraft(text.trim() !== source.trim())

  function act(press: KeyboardEvent) {
    if (press.key !== 'Enter' && press.key !== 'Escape') return
    claimKey(press)
    isGivenUp.current = press.key === 'Escape'
    if (isGivenUp.current) setText(source)
    onDone()
  }
  function leave() {
    const next = text.trim()
    if (!isGivenUp.current && !leaveAsked() && next !== source.trim()) onChange(next)
    isGivenUp.current = false
  }
  return (
    <TextInput
      aria-label={t('operating.source')}
      placeholder={t('operating.sourcePlaceholder')}
      value={text}
      onChange={({ target }) => setText(target.value)}
      onKeyDown={act}
      onBlur={leave}
    />
  )
}
