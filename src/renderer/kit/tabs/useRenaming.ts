import { useEffect, useEffectEvent, useRef, useState } from 'react'

import { leaveAsked } from '../drafts/leaveWithDrafts.ts'
import { useDraft } from '../drafts/useDraft.ts'
import { writeTyped } from '../drafts/writeTyped.ts'

export interface Renaming {
  name: string
  /** Answers why the new name cannot be, in the person's language. Absent where the name stands fast. */
  onRename?: ((name: string) => string | undefined | void) | undefined
  /** Whose name it is. Typing then outlasts a new name that others give the same record meanwhile. */
  subject?: string | undefined
  /** Who gave the record its present name. */
  movedBy?: (() => string | undefined) | undefined
  /** Each new token asks to start renaming. */
  renameRequest?: unknown
  /** Also a request that was there before the name was drawn. */
  renameAtOnce?: boolean | undefined
}

interface Typing {
  readonly text: string
  /** The name that the typing started over. */
  readonly over: string
  readonly subject: string | undefined
  readonly refused?: string | undefined
}

export function useRenaming({ name, onRename, subject, renameRequest, renameAtOnce }: Renaming) {
  const [typing, setTyping] = useState<Typing>()
  const [answered, setAnswered] = useState(renameAtOnce ? undefined : renameRequest)
  const press = useRef<HTMLButtonElement>(null)
  const box = useRef<HTMLTextAreaElement>(null)
  const endedByKey = useRef(false)
  useDraft(typing !== undefined && typing.text !== typing.over)

  const start = () => setTyping({ text: name, over: name, subject })
  const ofAnother = typing && (typing.subject !== subject || (subject === undefined && typing.over !== name))
  if (renameRequest !== answered) {
    setAnswered(renameRequest)
    if (renameRequest !== undefined && onRename) start()
  } else if (ofAnother) setTyping(undefined)

  const focusBack = useEffectEvent((askedFrom: Element | null) => {
    // Whoever pressed into another field goes on there.
    if (endedByKey.current || document.activeElement === document.body) {
      // A key on a card, say, asked for it; the press on the name itself made room for the box.
      const isElsewhere = askedFrom instanceof HTMLElement && askedFrom !== document.body
      if (isElsewhere && askedFrom.isConnected) askedFrom.focus({ preventScroll: true })
      else press.current?.focus()
    }
    endedByKey.current = false
  })
  const reading = typing === undefined
  useEffect(() => {
    if (reading) return undefined
    const askedFrom = document.activeElement
    box.current?.focus()
    box.current?.select()
    return () => focusBack(askedFrom)
  }, [reading])

  function end(byKey: boolean) {
    endedByKey.current = byKey
    setTyping(undefined)
  }

  function commit(byKey: boolean) {
    if (!typing || (!byKey && leaveAsked())) return
    const { text, over } = typing
    const next = text.trim()
    // Leaving a box in which nothing was typed must not undo the name that somebody else gave meanwhile.
    const untouched = !byKey && text === over
    if (untouched || next === '' || next === name || text === name) return end(byKey)

    const refused = writeTyped(over !== name, () => onRename?.(next))
    if (typeof refused === 'string') setTyping({ ...typing, refused })
    else end(byKey)
  }

  return {
    typing,
    press,
    box,
    start,
    write: (text: string) => setTyping((held) => held && { ...held, text }),
    commit,
    cancel: () => end(true),
  }
}
