import { useState } from 'react'

import { typedDayIn } from '#renderer/model/days/dayWords.ts'
import type { Language } from '#shared/words/languages.ts'

import { numericDay } from './dayForms.ts'

/** The words in a day's text box. They follow the value, yet leave a person who types in their midst alone. */
export function useDayText(value: string, language: Language) {
  const [text, setText] = useState(() => numericDay(value, language))
  const [seen, setSeen] = useState(value)
  /** The day that was typed as it stands, and may come back as the value without being written anew. */
  const [asTyped, setAsTyped] = useState<string>()

  if (value !== seen) {
    setSeen(value)
    setAsTyped(undefined)
    if (value !== asTyped) setText(numericDay(value, language))
  }
  return {
    text,
    /** Words that are no day. A stored text that is none was not typed here. */
    isHalf:
      text.trim() !== '' && text !== numericDay(value, language) && typedDayIn(text, language) === undefined,
    write(typed: string, day: string | undefined) {
      setText(typed)
      setAsTyped(day)
    },
    show(day: string) {
      setText(numericDay(day, language))
      setAsTyped(undefined)
    },
  }
}
