import { useState } from 'react'

import { ReplaceDialog } from '#renderer/lazyParts.ts'

import { useWorkspace } from '../workspaceParts.ts'

/** The way to plan something else in place of an element, and the dialog in which that is said. */
export function useReplacing() {
  const { takesSteps } = useWorkspace()
  const [replacing, replace] = useState<string>()
  return {
    onReplace: takesSteps ? replace : undefined,
    dialog: replacing !== undefined && (
      <ReplaceDialog elementId={replacing} onClose={() => replace(undefined)} />
    ),
  }
}
