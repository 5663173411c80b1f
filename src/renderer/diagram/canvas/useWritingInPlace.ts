import {
  type ChangeEvent,
  type KeyboardEvent,
  type PointerEvent as ReactPointerEvent,
  type RefObject,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from 'react'

import { leaveAsked } from '#renderer/kit/drafts/leaveWithDrafts.ts'
import { useDraft } from '#renderer/kit/drafts/useDraft.ts'
import { writeTyped } from '#renderer/kit/drafts/writeTyped.ts'
import { claimKey } from '#renderer/kit/keys/keyClaims.ts'

type Field = HTMLInputElement | HTMLTextAreaElement

/**
 * A field for words of the board, in the place where they stand. What was typed is kept however the field goes, also
 * when it is scrolled out of sight. Words that were not touched are not written again: others may have changed them
 * meanwhile. Enter and leaving the field keep them, Escape gives them up, and Shift+Enter begins a new row where there
 * can be several. Whoever ends by key goes on from the opener.
 */
export function useWritingInPlace(
  words: string,
  opener: RefObject<HTMLElement | SVGElement | null>,
  onEnd: (typed?: string) => void,
) {
  const [started] = useState(words)
  const element = useRef<Field>(null)
  const typed = useRef<string>(undefined)
  const [isTyped, setTyped] = useState(false)
  const hasEnded = useRef(false)
  const giveUp = () => {
    typed.current = undefined
  }
  useDraft(isTyped, giveUp)
  const end = () => {
    if (hasEnded.current) return
    hasEnded.current = true
    writeTyped(words !== started, () => onEnd(typed.current))
  }
  const endWithField = useEffectEvent(() => {
    end()
    if (document.activeElement === document.body) opener.current?.focus({ preventScroll: true })
  })
  useEffect(() => {
    // Not whenever it gets the focus: somebody who comes back writes on.
    element.current?.select()
    // What is dragged on a board keeps the focus where it is.
    const pressed = ({ target }: PointerEvent) => target !== element.current && element.current?.blur()
    window.addEventListener('pointerdown', pressed, true)
    return () => {
      window.removeEventListener('pointerdown', pressed, true)
      endWithField()
    }
  }, [])

  return {
    autoFocus: true,
    defaultValue: words,
    ref: (field: Field | null) => {
      element.current = field
    },
    onChange: ({ target }: ChangeEvent<Field>) => {
      typed.current = target.value
      setTyped(true)
    },
    onBlur: () => {
      if (!leaveAsked()) end()
    },
    onKeyDown(event: KeyboardEvent<Field>) {
      const { key, shiftKey, currentTarget: field } = event
      event.stopPropagation()
      const isNewRow = shiftKey && field instanceof HTMLTextAreaElement
      if (key !== 'Escape' && (key !== 'Enter' || isNewRow)) return
      claimKey(event)
      if (key === 'Escape') giveUp()
      field.blur()
    },
    onPointerDown: (event: ReactPointerEvent) => event.stopPropagation(),
  }
}
