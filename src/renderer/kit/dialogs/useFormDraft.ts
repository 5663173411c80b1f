import { type FormEvent, useState } from 'react'

import { TYPED_IN } from '../drafts/boxWrittenIn.ts'
import { useDraft } from '../drafts/useDraft.ts'

const SEARCHES = '[type="search"], [role="combobox"]'

/** Guards the words typed in a form until it is answered, and again where the answer failed. */
export function useFormDraft(hasFailed: boolean) {
  const [words, setWords] = useState<'answered' | 'typed'>()
  const endDraft = useDraft(words === 'typed' || (words === 'answered' && hasFailed))
  return {
    onInput({ target }: FormEvent) {
      if (target instanceof Element && target.matches(TYPED_IN) && !target.matches(SEARCHES)) {
        setWords('typed')
      }
    },
    /** At once, since the answer may lead elsewhere. */
    answered() {
      setWords((typed) => typed && 'answered')
      endDraft()
    },
  }
}
