/*
 * Holds typed text apart from the stored source until the field loses focus, then writes it
 * trimmed if it really changed. Enter and Escape both work by handing the focus away, so all
 * writing and discarding happens in `leave`.
 */
import { type KeyboardEvent, useRef, useState } from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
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
  // `over` is the source as it stood at the first keystroke, and later keystrokes keep it.
  // Undefined means untouched, and the field then shows the stored source.
  const [typing, setTyping] = useState<{ readonly text: string; readonly over: string }>()
  const isGivenUp = useRef(false)
  // Spaces at the ends do not count: “ Wiki ” typed over “Wiki” is nothing new.
  const isNew = typing !== undefined && typing.text.trim() !== typing.over.trim()
  useDraft(isNew)

  function act(press: KeyboardEvent) {
    if (press.key !== 'Enter' && press.key !== 'Escape') return
    claimKey(press)
    // Set before `onDone`, since moving the focus runs `leave` at once; a ref is readable there
    // without waiting for a render.
    isGivenUp.current = press.key === 'Escape'
    onDone()
  }
  function leave() {
    if (leaveAsked()) return
    // The first argument tells whether the stored source changed while someone was typing.
    if (isNew && !isGivenUp.current) writeTyped(typing.over !== source, () => onChange(typing.text.trim()))
    isGivenUp.current = false
    setTyping(undefined)
  }
  return (
    <TextInput
      aria-label={t('operating.source')}
      placeholder={t('operating.sourcePlaceholder')}
      value={typing?.text ?? source}
      onChange={({ target }) => setTyping({ over: source, ...typing, text: target.value })}
      onKeyDown={act}
      onBlur={leave}
    />
  )
}
