import { type KeyboardEvent, useRef, useState } from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import { claimKey, commandKey } from '#renderer/kit/keys/keyClaims.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

interface NoteTextProps {
  readonly text: string
  /** Nothing where the words stay as they were. */
  readonly onEnd: (text?: string) => void
}

/** The words of a note while they are written. */
export function NoteText({ text, onEnd }: NoteTextProps) {
  const { t } = useStrings()
  const [started] = useState(text)
  const [typed, setTyped] = useState(text)
  const hasEnded = useRef(false)
  const isNew = typed !== started
  const endDraft = useDraft(isNew)

  const end = (kept: boolean) => {
    // The field goes with that, and leaving it must not end it twice.
    if (hasEnded.current) return
    hasEnded.current = true
    endDraft()
    writeTyped(text !== started, () => onEnd(kept && isNew ? typed : undefined))
  }
  const press = (key: KeyboardEvent) => {
    const isDone = key.key === 'Enter' && commandKey(key)
    if (isDone || key.key === 'Escape') {
      claimKey(key)
      end(isDone)
    } else key.stopPropagation()
  }
  return (
    <textarea
      autoFocus
      className="poster-item__text"
      aria-label={t('sheet.poster.noteWords')}
      value={typed}
      onFocus={({ target }) => target.setSelectionRange(text.length, text.length)}
      onChange={({ target }) => setTyped(target.value)}
      onKeyDown={press}
      onBlur={() => leaveAsked() || end(true)}
    />
  )
}
