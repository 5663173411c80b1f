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

import { useScopeNames } from '../scopeFields/useScopeNames.ts'
import { useWholeScopes, type WholeScopes } from '../scopeTree/useWholeScopes.ts'

/** More would keep a disk or a server busy for longer than anybody waits. */
const MOST_READ = 100

export interface HomeChecks {
  readonly categories: readonly CategoryOfChecks[]
  /** What the checks found and nobody accepted, and how much of it has each weight. */
  readonly shown: readonly CheckInstance[]
  readonly counts: Readonly<Record<CheckWeight, number>>
}

/**
 * All that the checks find in a scope and below, as it is stored. Nothing before the scopes are read: what then seems
 * in order would only be unknown. A large organisation takes a moment, so the screen is drawn first. Some checks need
 * more of a scope than the index has: they are asked where `whole` says so, and else only of the open scope.
 */
export function useHomeChecks(
  home: string,
  { whole: asksWhole = false }: { readonly whole?: boolean } = {},
): HomeChecks | undefined {
  const { t, language } = useStrings()
  const names = usePersonNames()
  const nameOfScope = useScopeNames()
  const { findings, organisation, todayDay: today, tree } = useParts()
  const { index, models, answered } = tree
  const stored = useWholeScopes(asksWhole ? home : undefined, MOST_READ)
  const isRead = answered > 0 && isListed(organisation.tree) && stored.isRead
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
            nameOfScope,
            personName: (id: string) => names.text(pickedPerson(id)),
            whole: [...wholeBeside(open, stored.read), ...(open ? [open] : [])],
          }
        : undefined,
    [isRead, home, index, models, findings, today, t, language, nameOfScope, names, open, stored.read],
  )
  const reading = useDeferredValue(read, undefined)
  return useMemo(() => reading && homeChecks({ ...reading, treeFindings: reading.treeFindings() }), [reading])
}

/** What would not read in part may hold just what a check misses. */
const wholeBeside = (open: { readonly path: string } | undefined, read: WholeScopes['read']) =>
  [...read.values()].flatMap(({ whole }) =>
    whole && whole.path !== open?.path && !whole.unreadable?.length ? [whole] : [],
  )

interface Looked extends LookedAt {
  readonly whole: readonly ReturnType<OpenSession['snapshot']>[]
}

function homeChecks({ whole, ...looked }: Looked): HomeChecks {
  const { home, index, today } = looked
  const openFindings = whole
    .flatMap(({ path: scope, model }) => documentFindings({ scope, model, index, day: today }))
    .filter(({ key }) => FOUND_WHERE_OPEN.has(key))
  const instances = treeInstances({ ...looked, openFindings })
  const split = splitMarked(instances, index.checkMarks(), (instance) => instance)
  const read = new Set(whole.map(({ path }) => path))
  const isAllRead = [...index.scopes(), ...index.unread()].every(
    (path) => read.has(path) || !isWithinScope(path, home),
  )
  const categories = checksByCategory(split, index, isAllRead)
  const counts = { fix: 0, review: 0, note: 0 }
  for (const { entry, shown } of categories.flatMap(({ rows }) => rows)) counts[entry.weight] += shown.length
  return { categories, shown: split.shown, counts }
}
