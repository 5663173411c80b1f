import { useCallback, useState } from 'react'

import type { FocusRequest } from '#renderer/diagram/requests/hostRequests.ts'

export interface WorkspaceRequests {
  readonly focus: FocusRequest | undefined
  /** Has the editor select an element on a board that shows it, or a line at it. */
  focusElement(id: string, at?: Pick<FocusRequest, 'field' | 'line' | 'view'>): void
}

/** What the screen of the scope asks of the editor in it. */
export function useWorkspaceRequests(): WorkspaceRequests {
  const [focus, setFocus] = useState<FocusRequest>()
  const focusElement = useCallback<WorkspaceRequests['focusElement']>(
    (id, at) => setFocus((before) => ({ ...at, id, nonce: (before?.nonce ?? 0) + 1 })),
    [],
  )
  return { focus, focusElement }
}
