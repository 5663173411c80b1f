import type { LaidOutView } from '#renderer/diagram/editorShell/editorParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** What a sheet and a map of functions are both handed. */
export function useFunctionPage({ selectedId, onSelect, more }: LaidOutView) {
  const { ownership, renderer } = useWorkspace()
  return {
    ownerOf: (id: string) => ownership.ownerOf?.(id),
    unitRemoval: (unit: string) => ownership.unitDeletion?.([unit]),
    asked: selectedId,
    onShown: () => onSelect(),
    onHandle: renderer.onPageHandle,
    more,
  }
}
