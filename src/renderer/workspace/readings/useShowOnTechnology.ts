import { useMemo, useRef, useState } from 'react'

import type { ShowOnDoor } from '#renderer/diagram/inspectors/element/inspectorArguments.ts'
import type { StoredDiagram } from '#renderer/model/kinds/diagram.ts'
import { readScopes } from '#renderer/model/repositories/readScopes.ts'
import type { TreeIndex } from '#renderer/model/treeIndex/treeIndex.ts'
import { useScopeNames } from '#renderer/records/scopeFields/useScopeNames.ts'
import type { ModelSession } from '#renderer/session/modelSession/modelSession.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useLatest } from '#renderer/shell/places/useLatest.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import type { WorkspaceRequests } from '../openPages/useWorkspaceRequests.ts'
import { scopesShowing } from './scopesShowing.ts'

type Views = ReadonlyMap<string, readonly StoredDiagram[]>

const NOTHING: Views = new Map()

/** The ways from an element to the technology landscapes that can show it, in this scope and in others. */
export function useShowOnTechnology(
  scope: string,
  { model }: Pick<ModelSession, 'model'>,
  { focusElement }: Pick<WorkspaceRequests, 'focusElement'>,
): ShowOnDoor {
  const nameOfScope = useScopeNames()
  const { scopes } = useShell().repositories
  const { moves, tree } = useParts()
  const { index } = tree
  // What was read holds until the tree changes, and with it the index.
  const asked = useRef(new WeakMap<TreeIndex, Set<string>>())
  const [held, setHeld] = useState({ index, views: NOTHING })
  const views = held.index === index ? held.views : NOTHING
  const latest = useLatest({ index, model, focusElement, go: moves.go })
  const { diagrams } = model

  return useMemo(() => {
    const scopesFor = (id: string) => scopesShowing(id, { scope, model: latest.current.model, index })
    const placesOf = (id: string) =>
      scopesFor(id).flatMap((path) =>
        (path === scope ? diagrams : (views.get(path) ?? []))
          .filter(({ kind }) => kind === 'technology')
          .map((view) => ({ key: JSON.stringify([path, view.id]), path, view })),
      )
    return {
      want(id) {
        const known = asked.current.get(index) ?? new Set()
        const unread = scopesFor(id).filter((path) => path !== scope && !known.has(path))
        asked.current.set(index, new Set([...known, ...unread]))
        if (unread.length > 0) void read(unread)
      },
      places: (id) =>
        placesOf(id).map(({ key, path, view }) => ({ key, view: view.name, scope: nameOfScope(path) })),
      open(id, chosen) {
        const place = placesOf(id).find(({ key }) => key === chosen)
        if (!place) return
        const { path, view } = place
        if (path === scope) latest.current.focusElement(id, { view: view.id })
        else latest.current.go({ scope: path, page: 'technology', id: view.id, select: id })
      },
    }

    async function read(paths: readonly string[]): Promise<void> {
      // A scope that cannot be read offers no landscape.
      const snapshots = await readScopes(scopes, paths).catch(() => [])
      if (latest.current.index !== index) return
      const found = snapshots.flatMap((each) => (each ? [[each.path, each.model.diagrams] as const] : []))
      setHeld((before) => ({
        index,
        views: new Map([...(before.index === index ? before.views : NOTHING), ...found]),
      }))
    }
  }, [scope, index, diagrams, views, scopes, nameOfScope, latest])
}
