import { use } from 'react'

import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'
import { translator } from '#shared/words/translate.ts'

import { LanguageContext } from './LanguageProvider.tsx'

/** The words of a screen, in the language around it. */
export function useStrings(): { t: Translate; language: Language } {
  const language = use(LanguageContext)
  return { t: translator(language), language }
}
