import { type KeyboardEvent, useRef, useState } from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import { SHORTCUTS_IGNORE_ATTR } from '#renderer/kit/keys/keyTargets.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'

/** How a person leaves a name: for another one, for one row further in, by a key, or by going elsewhere. */
export type NamingEnd = 'left' | 'next' | 'stop' | 'under'

interface NameFieldProps {
  readonly elementId: string
  readonly name: string
  readonly onNamed: (name: string, end: NamingEnd) => void
}

/** Takes the place of a name while it is typed. */
export function NameField({ elementId, name, onNamed }: NameFieldProps) {
  const { t } = useStrings()
  const [started] = useState(name)
  const [text, write] = useState(name)
  const ended = useRef(false)
  useDraft(text !== started)

  const end = (how: NamingEnd, typed = text) => {
    if (ended.current) return
    ended.current = true
    const given = typed === started ? name : typed.trim() || name
    writeTyped(name !== started, () => onNamed(given, how))
  }
  const press = (key: KeyboardEvent) => {
    key.stopPropagation()
    if (key.key === 'Enter') end('next')
    else if (key.key === 'Tab' && !key.shiftKey) end('under')
    else if (key.key === 'Escape') end('stop', started)
    else return
    key.preventDefault()
  }
  return (
    <input
      className="sheet-name"
      data-element-id={elementId}
      aria-label={t('common.name')}
      autoFocus
      value={text}
      {...{ [SHORTCUTS_IGNORE_ATTR]: '' }}
      onFocus={({ target }) => target.select()}
      onChange={({ target }) => write(target.value)}
      onKeyDown={press}
      onBlur={() => !leaveAsked() && end('left')}
    />
  )
}
