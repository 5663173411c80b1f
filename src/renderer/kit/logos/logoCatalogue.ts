/*
 * Keeps the built-in logos and their categories in two arrays of the module, which grow when a
 * pack is registered. The exported lists are read-only views of those same arrays, so whoever
 * holds one sees the marks of later packs as well. Lookup by key goes through a map beside them,
 * which has to be filled in step with the entries.
 */
import type { Translate } from '#shared/words/interpolate.ts'
import { MODEL_ENGLISH } from '#shared/words/modelEnglish.ts'

import { GENERIC_MARKS } from './genericMarks.ts'
import type { BuiltInLogo, LogoPack } from './logoPack.ts'
import { VENDOR_MARKS } from './vendorMarks.ts'

export interface LogoCategory {
  readonly key: string
  readonly labelKey: string
}

const categories: LogoCategory[] = [
  { key: 'data', labelKey: 'logo.category.data' },
  { key: 'integration', labelKey: 'logo.category.integration' },
  { key: 'applications', labelKey: 'logo.category.applications' },
  { key: 'platform', labelKey: 'logo.category.platform' },
  { key: 'security', labelKey: 'logo.category.security' },
  { key: 'vendors', labelKey: 'logo.category.vendors' },
]

const entries: BuiltInLogo[] = [...GENERIC_MARKS, ...VENDOR_MARKS]

/** In the order in which they are shown, with those that packs add. */
export const LOGO_CATEGORIES: readonly LogoCategory[] = categories
export const LOGO_ENTRIES: readonly BuiltInLogo[] = entries

const byKey = new Map(entries.map((entry) => [entry.key, entry]))

export function builtInLogo(key: string): BuiltInLogo | undefined {
  return byKey.get(key)
}

/** Adds a pack behind all others, once. */
export function registerLogoPack({ category, labelKey, marks }: LogoPack): void {
  // The category key stands for the whole pack: registering it again, or a pack that reuses a key
  // such as `data`, adds none of its marks.
  if (categories.some(({ key }) => key === category)) return
  categories.push({ key: category, labelKey })
  entries.push(...marks)
  for (const entry of marks) byKey.set(entry.key, entry)
}

export function logoCategoryLabel(category: string, t: Translate = MODEL_ENGLISH): string {
  const known = categories.find(({ key }) => key === category)
  return known ? t(known.labelKey) : category
}
