/*
 * Hands a language down the tree through React context; the nearest provider wins, and without one
 * readers get English.
 */
import { type ReactNode, createContext } from 'react'

import type { Language } from '#shared/words/languages.ts'

export const LanguageContext = createContext<Language>('en')

/** Sets the language of everything inside it. */
export function LanguageProvider({ language, children }: { language: Language; children: ReactNode }) {
  return <LanguageContext value={language}>{children}</LanguageContext>
}
