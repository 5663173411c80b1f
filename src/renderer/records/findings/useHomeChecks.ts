import { useDeferredValue, useMemo } from 'react'

import { useStrings } from '#renderer/kit/language/useStrings.ts'
import type { CheckWeight } from '#renderer/model/checks/checkCatalogue.ts'
import { type CheckInstance, type LookedAt, treeInstances } from '#renderer/model/findings/checkInstances.ts'
import { splitMarked } from '#renderer/model/findings/checkMarks.ts'
import {
  type CategoryOfChecks,
  checksByCategory,
  FOUND_WHERE_OPEN,
} from '#renderer/model/findings/checksByCategory.ts'
import { documentFindings } from '#renderer/model/findings/documentFindings.ts'
import { pickedPerson } from '#renderer/model/kinds/personReference.ts'
import { isWithinScope } from '#renderer/model/kinds/scopePaths.ts'
import { isListed } from '#renderer/model/treeIndex/scopeTree.ts'
import { useFrame, useFrameStore } from '#renderer/shell/frame/usePlace.ts'
import type { OpenSession } from '#renderer/shell/parts/moves.ts'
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
  const session = useFrame(useFrameStore(), 'session')
  // A board may have changed where the index has nothing new.
  const open = useMemo(() => (answered > 0 ? session?.snapshot() : undefined), [answered, session])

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
            open,
          }
        : undefined,
    [isRead, home, index, models, findings, today, t, language, organisation.tree, names, open],
  )
  const reading = useDeferredValue(read, undefined)
  return useMemo(() => reading && homeChecks({ ...reading, treeFindings: reading.treeFindings() }), [reading])
}

interface Looked extends LookedAt {
  readonly open: ReturnType<OpenSession['snapshot']> | undefined
}

function homeChecks({ open, ...looked }: Looked): HomeChecks {
  const { home, index, today } = looked
  const openFindings = open
    ? documentFindings({ scope: open.path, model: open.model, index, day: today }).filter(({ key }) =>
        FOUND_WHERE_OPEN.has(key),
      )
    : []
  const instances = treeInstances({ ...looked, openFindings })
  const split = splitMarked(instances, index.checkMarks(), (instance) => instance)
  const within = index.scopes().filter((path) => isWithinScope(path, home))
  const categories = checksByCategory(split, index, within.length === 1 && within[0] === open?.path)
  const counts = { fix: 0, review: 0, note: 0 }
  for (const { entry, shown } of categories.flatMap(({ rows }) => rows)) counts[entry.weight] += shown.length
  return { categories, shown: split.shown, counts }
}
