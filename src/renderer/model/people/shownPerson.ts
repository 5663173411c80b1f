import { type Translate, translateFrom } from '#shared/words/interpolate.ts'
import { peopleWords } from '#shared/words/people.ts'
import { textsIn } from '#shared/words/wordRows.ts'

import type { RegisterEntry } from '../repositories/peopleRepository.ts'

/** What of a person may be said. */
export type ShownPerson =
  | { readonly as: 'name' | 'left'; readonly name: string }
  | { readonly as: 'pseudonym' | 'withheld'; readonly code: string }
  /** Somebody whom the register no longer has. */
  | { readonly as: 'former' }
  /** Named in plain words, and in no register. */
  | { readonly as: 'text'; readonly text: string }

export function shownEntry(
  { state, name, pseudonym: code }: RegisterEntry,
  { withhold = false }: { readonly withhold?: boolean } = {},
): ShownPerson {
  if (state === 'forgotten') return { as: 'pseudonym', code }
  if (name === undefined || withhold) return { as: 'withheld', code }
  return { as: state === 'left' ? 'left' : 'name', name }
}

export function shownText(shown: ShownPerson, t: Translate): string {
  switch (shown.as) {
    case 'name':
    case 'left':
      return shown.name
    case 'text':
      return shown.text
    case 'pseudonym':
      return t('people.former', { code: shown.code })
    case 'withheld':
      return t('people.withheld', { code: shown.code })
    case 'former':
      return t('people.formerUnknown')
  }
}

const ENGLISH = translateFrom(textsIn(peopleWords, 'en'))

/** For agents and exports, whatever the person's language. */
export function shownEnglish(shown: ShownPerson): string {
  return shownText(shown, ENGLISH)
}
