import { formatMoment } from '#renderer/model/days/dayWords.ts'
import { parentScope } from '#renderer/model/kinds/scopePaths.ts'
import type { ScopeSummary } from '#renderer/model/scopes/scopeSummary.ts'
import { flattenScopes, newestChange, scopeAt, sharedScopes } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'
import type { Language } from '#shared/words/languages.ts'

import { joined } from './tally.ts'

interface MetaAsked {
  readonly home: ScopeSummary
  readonly tree: ScopeSummary
  readonly typeWord: string
}

/** For whom a scope is, what it is, how much lies under it, and when it last changed. */
export function homeMeta({ home, tree, typeWord }: MetaAsked, language: Language, t: Translate): string {
  const client = home.client?.trim() ?? ''
  const above = parentScope(home.path)
  const under = above === undefined ? '' : (scopeAt(tree, above)?.name ?? '')
  const shared = sharedScopes(home)
  const all = flattenScopes(shared).length - 1
  const changed = newestChange(home)
  return joined(
    client !== home.name.trim() && client !== '' && t('org.forClient', { name: client }),
    [typeWord, under && t('org.underName', { name: under })].filter(Boolean).join(', '),
    all > 0 && t('org.scopesUnder', { direct: shared.children.length, all }),
    changed && t('org.lastChanged', { when: inOnePiece(formatMoment(changed, language)) }),
  )
}

/** A day is hard to read across two lines. */
const inOnePiece = (words: string) => words.replace(/\s/g, '\u00A0')
