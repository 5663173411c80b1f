import type { Finding } from '../checks/finding.ts'
import type { Principle } from '../kinds/principle.ts'
import { isWithinScope } from '../kinds/scopePaths.ts'
import { formatPrincipleNumber } from '../principles/aspects.ts'
import type { TreeIndex } from './treeIndex.ts'

/** Whether a scope goes by the principles that another one keeps. */
export type ReadsAt = (scope: string, keeper: string) => boolean

/** By itself a scope goes by its own principles and by those of the scopes above. */
const READS_ABOVE: ReadsAt = (scope, keeper) => isWithinScope(scope, keeper)

/** As often as this a principle has to chafe before it is worth a second look. */
const CHAFES_AT = 3

export function principleFindings(index: TreeIndex, readsAt = READS_ABOVE): readonly Finding[] {
  const cited = new Map<string, number>()
  const chafing = new Map<string, number>()
  for (const { citation } of index.citations()) {
    const { scope, id } = citation.principle
    const key = keyOf(scope, id)
    cited.set(key, (cited.get(key) ?? 0) + 1)
    const chafes = citation.stance === 'chafes' && citation.about.kind === 'observation'
    if (chafes) chafing.set(key, (chafing.get(key) ?? 0) + 1)
  }

  const ofPrinciples = index.principleScopes().flatMap((scope) =>
    index.principlesAt(scope).principles.flatMap((principle): readonly Finding[] => {
      const { id, status, mergedInto } = principle
      if (mergedInto) return []
      const key = keyOf(scope, id)
      const about = { scope, id, name: named(principle) }
      const count = chafing.get(key) ?? 0
      return [
        ...(status === 'accepted' && !cited.has(key)
          ? [{ key: 'check.principleUnused', ...about, information: true } as const]
          : []),
        ...(count >= CHAFES_AT ? [{ key: 'check.principleChafes', ...about, count } as const] : []),
      ]
    }),
  )
  return [...ofPrinciples, ...citationsGone(index, readsAt)]
}

/** The citations of principles that are gone, merged away, or not in force where they are cited. */
function citationsGone(index: TreeIndex, readsAt: ReadsAt): readonly Finding[] {
  return index.citations().flatMap(({ scope, citation: { about, principle: cited } }) => {
    const principle = index.principlesAt(cited.scope).principles.find(({ id }) => id === cited.id)
    if (principle && !principle.mergedInto && readsAt(scope, cited.scope)) return []
    return [
      {
        key: 'check.citationGone',
        scope,
        id: about.id,
        name: principle ? named(principle) : cited.id,
        fields: [about.kind, about.id, cited.scope, cited.id],
      },
    ]
  })
}

const keyOf = (scope: string, id: string) => `${scope} ${id}`

const named = ({ number, title }: Principle) => `${formatPrincipleNumber(number)} ${title}`
