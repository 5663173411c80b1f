import type { LaidOutView } from '#renderer/diagram/editorShell/editorParts.ts'
import { useStrings } from '#renderer/kit/language/useStrings.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'
import { useShell } from '#renderer/shell/sources/useShell.ts'

import { savePicture } from '../files/savePicture.ts'
import { useWorkspace } from '../workspaceParts.ts'

/** What a sheet and a map of functions are both handed. */
export function useFunctionPage({ selectedId, onSelect, more }: LaidOutView) {
  const { t: s } = useStrings()
  const { diagnostics, documents } = useShell()
  const { notify } = useParts().services.toasts
  const { ownership, pages, readOnly, renderer } = useWorkspace()
  return {
    writable: !readOnly,
    ownerOf: (id: string) => ownership.ownerOf?.(id),
    unitRemoval: (unit: string) => ownership.unitDeletion?.([unit]),
    asked: selectedId,
    onShown: () => onSelect(),
    onHandle: renderer.onPageHandle,
    savePicture: (name: string, png: Uint8Array, where: string) =>
      savePicture({ diagnostics, documents, notify, s }, name, png, where),
    more,
    onOpenDocumentation: pages.openDocumentation,
  }
}
