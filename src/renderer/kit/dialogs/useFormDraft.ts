import { type FocusEvent, type FormEvent, useRef, useState } from 'react'

import { TYPED_IN } from '../drafts/boxWrittenIn.ts'
import { useDraft } from '../drafts/useDraft.ts'

const SEARCHES = '[type="search"], [role="combobox"]'

/** Guards the words typed in a form until it is answered, and again where the answer failed. */
export function useFormDraft(hasFailed: boolean) {
  /** What stood in each field before somebody typed in it. */
  const begun = useRef(new Map<Element, string>())
  const [changed, setChanged] = useState<readonly Element[]>([])
  const [isAnswered, setAnswered] = useState(false)
  const written = isAnswered && !hasFailed ? [] : changed
  const endDraft = useDraft(written.length > 0)
  return {
    onFocus({ target }: FocusEvent) {
      if (!begun.current.has(target)) begun.current.set(target, textIn(target))
    },
    onInput({ target }: FormEvent) {
      if (!(target instanceof Element) || !target.matches(TYPED_IN) || target.matches(SEARCHES)) return
      const others = written.filter((field) => field !== target)
      setChanged(textIn(target) === begun.current.get(target) ? others : [...others, target])
      setAnswered(false)
    },
    /** At once, since the answer may lead elsewhere. */
    answered() {
      setAnswered(true)
      endDraft()
    },
  }
}

const textIn = (field: Element) => ('value' in field ? String(field.value) : (field.textContent ?? ''))
