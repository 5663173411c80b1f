import { useDeferredValue, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CheckWeight } from '#renderer/model/checks/checkCatalogue.ts'
import { type CheckInstance, treeInstances } from '#renderer/model/findings/checkInstances.ts'
import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import { type CategoryOfChecks, checksByCategory } from '#renderer/model/findings/checksByCategory.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { usePersonNames } from '#renderer/shell/people/PersonNamesProvider.tsx'

import { namesOfScopes } from '../scopeFields/namesOfScopes.ts'

export interface HomeChecks {
  readonly categories: readonly CategoryOfChecks[]
  /** What the checks found and nobody accepted, and how much of it has each weight. */
  readonly shown: readonly CheckInstance[]
  readonly counts: Readonly<Record<CheckWeight, number>>
}

/**
 * All that the checks find in a scope and below, as it is stored. Nothing before the scopes are read: what then seems
 * in order would only be unknown. A large organisation takes a moment, so the screen is drawn first.
 */
export function useHomeChecks(home: string): HomeChecks | undefined {
  const { t, language } = useStrings()
  const names = usePersonNames()
  const { findings, organisation, todayDay: today, tree } = useParts()
  const { index, models, answered } = tree
  const isRead = answered > 0 && isListed(organisation.tree)

  const read = useMemo(
    () =>
      isRead
        ? {
            home,
            index,
            models,
            treeFindings: findings.treeFindings,
            today,
            t,
            language,
            scopeName: namesOfScopes(organisation.tree, t),
            personName: (id: string) => names.text(pickedPerson(id)),
          }
        : undefined,
    [isRead, home, index, models, findings, today, t, language, organisation.tree, names],
  )
  const reading = useDeferredValue(read, undefined)
  return useMemo(() => reading && homeChecks({ ...reading, treeFindings: reading.treeFindings() }), [reading])
}

function homeChecks(looked: Parameters<typeof treeInstances>[0]): HomeChecks {
  const { index } = looked
  const split = splitMarked(treeInstances(looked), index.checkMarks(), (instance) => instance)
  const categories = checksByCategory(split, index)
  const counts = { fix: 0, review: 0, note: 0 }
  for (const { entry, shown } of categories.flatMap(({ rows }) => rows)) counts[entry.weight] += shown.length
  return { categories, shown: split.shown, counts }
}
