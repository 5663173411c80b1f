import { useEffect, useRef } from 'react'

import { Button } from '#renderer/kit/buttons/Button.tsx'

import { type AddForm, usePlan } from './planContext.ts'

interface AddButtonProps {
  readonly form: AddForm
  readonly words: string
  readonly guide: string | undefined
}

/** Opens a form of the plan, and has the focus again after it, so that the next one is a key away. */
export function AddButton({ form, words, guide }: AddButtonProps) {
  const { adding, add } = usePlan()
  const button = useRef<HTMLButtonElement>(null)
  const isOpen = adding === form
  useEffect(() => {
    if (!isOpen) return undefined
    const opener = button.current
    return () => {
      // Whoever pressed elsewhere has moved on.
      if (document.activeElement === document.body) opener?.focus({ preventScroll: true })
    }
  }, [isOpen])
  return (
    <Button ref={button} variant="quiet" size="small" data-guide={guide} onClick={() => add(form)}>
      + {words}
    </Button>
  )
}
