import type { Language } from '#shared/words/languages.ts'
import { fillKeys, t } from '#shared/words/translate.ts'

import type { HelpText } from './helpText.ts'
import { helpContributions } from './outline.ts'

const LOADERS: Readonly<Record<Language, () => Promise<{ TEXT: HelpText }>>> = {
  nl: () => import('./nl/coreText.ts'),
  de: () => import('./de/coreText.ts'),
  en: () => import('./en/coreText.ts'),
}

/** The whole help in one language. It fails as a whole: half a help would hide what is missing. */
export async function loadHelpText(language: Language): Promise<HelpText> {
  const parts = await Promise.all([
    LOADERS[language]().then(({ TEXT }) => TEXT),
    ...helpContributions().map(({ text }) => text(language)),
  ])
  return keysSaid(mergedTexts(parts), language)
}

function mergedTexts(parts: readonly HelpText[]): HelpText {
  const start = parts[0]?.start
  return {
    ...(start && { start }),
    chapters: Object.assign({}, ...parts.map(({ chapters }) => chapters)),
    sections: Object.assign({}, ...parts.map(({ sections }) => sections)),
    background: Object.assign({}, ...parts.map(({ background }) => background)),
  }
}

/** The control or page that a text names, as in {bar.add}. */
export const NAMED_WORD = /(\*\*)?\{([a-z]\w*(?:\.\w+)+)\}/gi

const QUOTES: Readonly<Record<Language, readonly [string, string]>> = {
  nl: ['“', '”'],
  de: ['„', '“'],
  en: ['“', '”'],
}

/** A text, or all texts in a list or record, with the keys and controls that they name. */
export function keysSaid<T>(value: T, language: Language): T
export function keysSaid(value: unknown, language: Language): unknown {
  if (typeof value === 'string') {
    const [opens, closes] = QUOTES[language]
    return fillKeys(value, language).replace(NAMED_WORD, (_, strong: string | undefined, key: string) => {
      // Neither the dots that promise a dialog nor what a menu says of its choice belong to the name.
      const word = t(language, key).replace(/\s*…$|:?\s*\{.*$/, '')
      return strong ? strong + word : opens + word + closes
    })
  }
  if (Array.isArray(value)) return value.map((item) => keysSaid(item, language))
  if (typeof value !== 'object' || value === null) return value
  return Object.fromEntries(Object.entries(value).map(([name, item]) => [name, keysSaid(item, language)]))
}
