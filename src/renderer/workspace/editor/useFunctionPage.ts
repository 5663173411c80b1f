import { focusOn, useShownBySelecting } from '../openPages/useWorkspaceRequests.ts'
import { useWorkspace } from '../workspaceParts.ts'
import type { ViewHostProps } from './laidOutViews.tsx'

/** What a sheet and a map of functions are both handed. */
export function useFunctionPage({ view, given: { selectedId, onSelect, more } }: ViewHostProps) {
  const { ownership, renderer, requests } = useWorkspace()
  useShownBySelecting(focusOn(view.id, requests), requests)
  return {
    ownerOf: (id: string) => ownership.ownerOf?.(id),
    unitRemoval: (unit: string) => ownership.unitDeletion?.([unit]),
    asked: selectedId,
    onShown: () => onSelect(),
    onHandle: renderer.onPageHandle,
    more,
  }
}
