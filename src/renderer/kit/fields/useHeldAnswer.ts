import { useEffect, useEffectEvent, useState } from 'react'

import { chordHeld, claimKey } from '../keys/keyClaims.ts'

/** What people answer as a whole. */
const FORM = 'form, .kit-dialog, .kit-focused'

/** Marks fields that are answered by buttons of their own, inside a form that is answered later. */
export const OWN_ANSWER = { 'data-own-answer': '' }

/**
 * Holds back the answer to the form around a field while what is typed in it `isHalf` done, as the form does not know
 * it yet. Tells when the field is to say what is missing: not yet while somebody types in it.
 */
export function useHeldAnswer(field: HTMLInputElement | null, isHalf: boolean) {
  const [isAsked, ask] = useState(false)
  if (isAsked && !isHalf) ask(false)

  const hold = useEffectEvent((answer: Event) => {
    if (!field || !answersForm(answer)) return
    const own = field.closest('[data-own-answer]')
    if (answer.target instanceof Node && own?.contains(answer.target)) return
    claimKey(answer)
    answer.stopImmediatePropagation()
    field.closest('details:not([open])')?.setAttribute('open', '')
    field.focus()
    ask(true)
  })
  useEffect(() => {
    const form = isHalf && field?.closest(FORM)
    if (!form) return undefined
    const hear = (answer: Event) => hold(answer)
    for (const way of WAYS) form.addEventListener(way, hear, true)
    return () => WAYS.forEach((way) => form.removeEventListener(way, hear, true))
  }, [field, isHalf])

  return {
    isAsked,
    ask: () => ask(true),
    /** The words would move what is being pressed away from under the pointer. */
    askOnceLetGo() {
      if (!document.querySelector(':active')) return ask(true)
      window.addEventListener('click', () => ask(true), { capture: true, once: true })
    },
  }
}

const WAYS = ['click', 'keydown', 'submit'] as const
/** A tab or another view of a window would take the field away, with what was typed in it. */
const PRESSES = 'button[data-variant="primary"], [role="tab"], .kit-focused__bar [role="radio"]'

function answersForm(event: Event): boolean {
  if (event instanceof KeyboardEvent) return event.key === 'Enter' && chordHeld(event)
  if (event.type === 'submit') return true
  return event.target instanceof Element && event.target.closest(PRESSES) !== null
}
