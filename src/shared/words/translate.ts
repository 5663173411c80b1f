import { type Translate, type Values, interpolate } from './interpolate.ts'
import { acceleratorName, isMac } from './keyNames.ts'
import type { Language } from './languages.ts'
import { REGISTERED } from './registerStrings.ts'
import { WORDS } from './wordTables.ts'

/** The text of a key. One that no table holds shows as itself, so that a gap is seen and nothing breaks. */
export function t(language: Language | undefined = 'en', key: string, values?: Values): string {
  const template =
    WORDS.get(key)?.[language] ?? REGISTERED[language].get(key) ?? REGISTERED.en.get(key) ?? key
  return fillKeys(interpolate(template, values), language)
}

const LOOKUPS: Readonly<Record<Language, Translate>> = {
  nl: (key, values) => t('nl', key, values),
  de: (key, values) => t('de', key, values),
  en: (key, values) => t('en', key, values),
}

/** The lookup of one language: always the same function, so that screens may depend on it. */
export function translator(language: Language): Translate {
  return LOOKUPS[language]
}

export const DEFAULT_TRANSLATE = translator('en')

/** Names the key chords that a text tells: {key:Mod+K}, or {key:on a Mac|elsewhere}. */
export function fillKeys(text: string, language: Language): string {
  if (!text.includes('{key:')) return text
  const mac = isMac()
  return text.replace(/\{key:([^}|\s]+)(?:\|([^}\s]+))?\}/g, (_, onMac: string, elsewhere?: string) =>
    acceleratorName(mac ? onMac : (elsewhere ?? onMac), mac, language),
  )
}

/** Says a count by one of two keys. A caller that passes its own `count` prints that one instead. */
export function plural(
  s: Translate,
  { one, other }: { readonly one: string; readonly other: string },
  count: number,
  values?: Values,
): string {
  return s(count === 1 ? one : other, { count, ...values })
}
