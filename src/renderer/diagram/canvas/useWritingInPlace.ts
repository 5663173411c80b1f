import { type ChangeEvent, type RefObject, useEffect, useEffectEvent, useRef } from 'react'

/**
 * A field for words of the board, in the place where they stand. What was typed is kept however the field goes, also
 * when it is scrolled out of sight. Words that were not touched are not written again: others may have changed them
 * meanwhile. Whoever ends by key goes on from the opener.
 */
export function useWritingInPlace(
  opener: RefObject<HTMLElement | SVGElement | null>,
  onEnd: (typed?: string) => void,
) {
  const element = useRef<HTMLElement>(null)
  const typed = useRef<string>(undefined)
  const hasEnded = useRef(false)
  const end = () => {
    if (hasEnded.current) return
    hasEnded.current = true
    onEnd(typed.current)
  }
  const endWithField = useEffectEvent(() => {
    end()
    if (document.activeElement === document.body) opener.current?.focus({ preventScroll: true })
  })
  useEffect(() => {
    // What is dragged on a board keeps the focus where it is.
    const pressed = ({ target }: PointerEvent) => target !== element.current && element.current?.blur()
    window.addEventListener('pointerdown', pressed, true)
    return () => {
      window.removeEventListener('pointerdown', pressed, true)
      endWithField()
    }
  }, [])

  return {
    field: {
      ref: (field: HTMLElement | null) => {
        element.current = field
      },
      onChange: ({ target }: ChangeEvent<HTMLInputElement | HTMLTextAreaElement>) => {
        typed.current = target.value
      },
      onBlur: end,
    },
    giveUp: () => {
      typed.current = undefined
    },
  }
}
