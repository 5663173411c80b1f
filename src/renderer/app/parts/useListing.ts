import { useCallback, useEffect, useRef, useState } from 'react'

import { ROOT_SCOPE } from '#renderer/model/kinds/scopePaths.ts'
import { same } from '#renderer/model/lists/sameData.ts'
import { type ListedScopes, summaryOf } from '#renderer/model/repositories/readScopes.ts'
import type { ScopeRepository } from '#renderer/model/repositories/repositories.ts'
import { flattenScopes, isListed, NOT_LISTED, scopeAt } from '#renderer/model/treeIndex/scopeTree.ts'
import type { OrganisationListing } from '#renderer/shell/parts/shellParts.ts'
import type { Failed } from '#renderer/shell/parts/useShellServices.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import type { SourceChanges } from '#renderer/shell/sources/providerParts.ts'
import type { SourceProvider } from '#renderer/shell/sources/sourceProvider.ts'

export interface Listing extends OrganisationListing {
  readonly refresh: () => void
  /** Where the scope stands now that a listing has shown at the path; the path itself where none has. */
  readonly nowAt: (path: string) => string
  /** Whether any listing has shown a scope at the path: one just made is missing from those before. */
  readonly wasListed: (path: string) => boolean
}

interface Answer extends Omit<OrganisationListing, 'listedNow'> {
  /** The refresh that it answers. */
  readonly of: number
}

/** A folder that was away tells nobody that it is there again. */
const AGAIN_MS = 3_000

/** A pull or a copy changes many files at once, and one listing tells of them all. */
const GATHERED_MS = 200

/**
 * The scopes of the organisation, listed again at every refresh and whenever others have changed the tree. One that is
 * out of reach is not asked until it tells of a change.
 */
export function useListing(
  scopes: ScopeRepository,
  changes: SourceChanges | undefined,
  failed: Failed,
  { connected, frame }: Pick<Partial<SourceProvider>, 'connected' | 'frame'> = {},
): Listing {
  const [revision, setRevision] = useState(0)
  const [{ of, ...answer }, setAnswer] = useState<Answer>({
    of: -1,
    tree: NOT_LISTED,
    listed: false,
    listFailed: false,
  })
  const latest = useLatest(failed)
  /** Whether it has been told that they do not list: it is asked again and again, and told once. */
  const wasToldRef = useRef(false)
  /** The ids of all scopes that were ever listed, by their paths. */
  const idsRef = useRef(new Map<string, string | undefined>())

  useEffect(() => {
    if (connected?.() === false) return undefined
    let isWanted = true
    const take = (tree?: ListedScopes) => {
      for (const { path, id } of tree ? flattenScopes(tree) : []) idsRef.current.set(path, id)
      setAnswer(({ tree: held }) => {
        // All that is worked out of the organisation stays where it has not changed, or does not list now.
        const stays = !tree || (isListed(held) && same(held, tree))
        return { of: revision, tree: stays ? held : tree, listed: true, listFailed: !tree }
      })
    }
    scopes.tree().then(
      (tree) => {
        if (!isWanted) return
        wasToldRef.current = false
        take(summaryOf(tree))
      },
      (cause: unknown) => {
        if (!isWanted) return
        // A screen that stands in place of the organisation says so itself.
        const key = frame?.holding?.() ? undefined : 'picker.listFailed'
        if (!wasToldRef.current) latest.current('organisation.list', cause, key)
        wasToldRef.current = true
        take()
      },
    )
    return () => {
      isWanted = false
    }
  }, [scopes, revision, latest, connected, frame])

  const refresh = useCallback(() => setRevision((count) => count + 1), [])
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined
    const gather = () => {
      timer ??= setTimeout(() => {
        timer = undefined
        refresh()
      }, GATHERED_MS)
    }
    const stop = changes?.(ROOT_SCOPE, gather, true)
    return () => {
      stop?.()
      clearTimeout(timer)
    }
  }, [changes, refresh])

  const { tree, listFailed } = answer
  useEffect(() => {
    if (!listFailed) return undefined
    const timer = setTimeout(refresh, AGAIN_MS)
    return () => clearTimeout(timer)
  }, [listFailed, of, refresh])
  const nowAt = useCallback(
    (path: string) => {
      const known = idsRef.current.get(path)
      const scope =
        scopeAt(tree, path) ?? flattenScopes(tree).find(({ id }) => id !== undefined && id === known)
      return scope?.path ?? path
    },
    [tree],
  )
  const wasListed = useCallback((path: string) => idsRef.current.has(path), [])
  return { ...answer, listedNow: answer.listed && of === revision, refresh, nowAt, wasListed }
}
