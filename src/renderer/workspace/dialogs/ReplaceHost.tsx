import { ReplaceDialog } from '#renderer/lazyParts.ts'
import { useParts } from '#renderer/shell/parts/useParts.ts'

import { usePlanActions } from '../actions/usePlanActions.ts'
import { useWorkspace } from '../workspaceParts.ts'

interface ReplaceHostProps {
  readonly elementId: string
  readonly onClose: () => void
}

/** Asks how an application of the open scope is to be replaced, and leads to the plan for it. */
export function ReplaceHost({ elementId, onClose }: ReplaceHostProps) {
  const { moves } = useParts()
  const { session } = useWorkspace()
  const { replace } = usePlanActions()
  const subject = session.model.elements.find(({ id }) => id === elementId)
  if (!subject) return null
  return (
    <ReplaceDialog
      key={elementId}
      subject={subject}
      onClose={onClose}
      onReplace={(seed) => {
        const id = replace(seed)
        if (id !== undefined) moves.go({ page: 'plan', id }, { over: true })
        return id !== undefined
      }}
    />
  )
}
