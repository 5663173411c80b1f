import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react'

export interface Renaming {
  name: string
  /** Answers why the new name cannot be, in the person's language. Absent where the name stands fast. */
  onRename?: ((name: string, given?: { readonly movedUnder: true }) => string | undefined | void) | undefined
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
  const endedByKey = useRef(false)

  const start = () => setTyping({ text: name, over: name, subject })
  const ofAnother = typing && (typing.subject !== subject || (subject === undefined && typing.over !== name))
  if (renameRequest !== answered) {
    setAnswered(renameRequest)
    if (renameRequest !== undefined && onRename) start()
  } else if (ofAnother) setTyping(undefined)

  const reading = typing === undefined
  const askedFrom = useRef<Element>(null)
  // Before the box takes the focus.
  useLayoutEffect(() => {
    if (!reading) askedFrom.current = document.activeElement
  }, [reading])
  const focusName = useEffectEvent(() => {
    const before = askedFrom.current
    const isElsewhere = before instanceof HTMLElement && before !== document.body && before.isConnected
    // Whoever pressed into another field goes on there.
    if (endedByKey.current || document.activeElement === document.body) {
      ;(isElsewhere ? before : press.current)?.focus({ preventScroll: isElsewhere })
    }
    endedByKey.current = false
  })
  useEffect(() => (reading ? undefined : () => focusName()), [reading])

  function end(byKey: boolean) {
    endedByKey.current = byKey
    setTyping(undefined)
  }

  function commit(byKey: boolean) {
    if (!typing) return
    const { text, over } = typing
    const next = text.trim()
    // Leaving a box in which nothing was typed must not undo the name that somebody else gave meanwhile.
    const untouched = !byKey && text === over
    if (untouched || next === '' || next === name || text === name) return end(byKey)

    const refused = over === name ? onRename?.(next) : onRename?.(next, { movedUnder: true })
    if (typeof refused === 'string') setTyping({ ...typing, refused })
    else end(byKey)
  }

  return {
    typing,
    press,
    start,
    write: (text: string) => setTyping((held) => held && { ...held, text }),
    commit,
    cancel: () => end(true),
  }
}
