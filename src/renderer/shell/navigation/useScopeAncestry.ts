import { type RefObject, useEffect, useMemo, useState } from 'react'

import type { Decision } from '#renderer/model/kinds/decision.ts'
import { ancestorScopes } from '#renderer/model/kinds/scopePaths.ts'
import {
  type ListedScopes,
  readScopesKnown,
  type ScopeSnapshot,
} from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { organisationLabel, scopeClient, scopesByPath } from '#renderer/model/scopes/scopeTrail.ts'
import { flattenScopes, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import type { Translate } from '#shared/words/interpolate.ts'

import type { Failed } from '../parts/useShellServices.ts'
import { useLatest } from '../places/useLatest.ts'
import { crumbsFor } from './crumbsFor.ts'

/** What an open scope takes from the scopes above it. */
export interface ScopeAncestry {
  /** The nearest scope first. */
  readonly ancestorDecisions: readonly {
    readonly path: string
    readonly name: string
    readonly decisions: readonly Decision[]
  }[]
  readonly groupName: string
  readonly groupClient: string
  /** The organisation first. */
  readonly crumbs: readonly { readonly path: string; readonly name: string }[]
}

interface AncestryGiven {
  readonly project: ScopeSnapshot | undefined
  readonly scopes: ScopeRepository
  readonly tree: ListedScopes
  readonly failedRef: Readonly<RefObject<Failed>>
  readonly s: Translate
}

const NONE_OPEN: ScopeAncestry = { ancestorDecisions: [], groupName: '', groupClient: '', crumbs: [] }

/** What the open scope takes from the scopes above it, read anew for each scope that is opened. */
export function useScopeAncestry({ project, scopes, tree, failedRef, s }: AncestryGiven): ScopeAncestry {
  const [read, setRead] = useState<{ readonly of: string; readonly above: readonly ScopeSnapshot[] }>()
  const listing = useLatest(tree)
  const path = project?.path

  useEffect(() => {
    if (path === undefined) return undefined
    let isOpen = true
    const idAt = (address: string) => scopeAt(listing.current, address)?.id
    void readScopesKnown(scopes, ancestorScopes(path), idAt)
      .then((found) => found.filter((scope) => scope !== undefined))
      .catch((cause: unknown) => {
        if (isOpen) failedRef.current('ancestors', cause)
        return []
      })
      .then((above) => isOpen && setRead({ of: path, above }))
    return () => {
      isOpen = false
    }
  }, [path, scopes, listing, failedRef])

  return useMemo(() => {
    if (!project) return NONE_OPEN
    const above = read?.of === project.path ? read.above : []
    const named = scopesByPath(
      [project, ...above].map(({ path: at, model, client }) => ({ path: at, name: model.name, client })),
    )
    return {
      ancestorDecisions: above.map(({ path: at, model }) => ({
        path: at,
        name: model.name,
        decisions: model.decisions ?? [],
      })),
      groupName: organisationLabel(project.path, named),
      groupClient: scopeClient(project.path, named),
      crumbs: crumbsFor(project.path, flattenScopes(tree), s),
    }
  }, [project, read, tree, s])
}
