import { useEffect, useState } from 'react'

import type { Language } from '#shared/words/languages.ts'

import type { HelpText } from './text/helpText.ts'
import { loadHelpText } from './text/loadHelpText.ts'

interface Loaded {
  readonly language: Language
  readonly text?: HelpText
}

/** The help in this language, once it is here. An answer for a language left since is dropped. */
export function useHelpText(language: Language): { text: HelpText | undefined; failed: boolean } {
  const [loaded, setLoaded] = useState<Loaded>()
  useEffect(() => {
    let wanted = true
    const keep = (answer: Loaded) => {
      if (wanted) setLoaded(answer)
    }
    loadHelpText(language).then(
      (text) => keep({ language, text }),
      () => keep({ language }),
    )
    return () => {
      wanted = false
    }
  }, [language])
  const current = loaded?.language === language ? loaded : undefined
  return { text: current?.text, failed: current !== undefined && !current.text }
}
