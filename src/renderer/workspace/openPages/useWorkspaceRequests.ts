import { useCallback, useEffect, useEffectEvent, useState } from 'react'

import type { FocusRequest } from '#renderer/diagram/requests/hostRequests.ts'

export interface WorkspaceRequests {
  /** What is still to be shown. */
  readonly focus: FocusRequest | undefined
  /** Has the editor select an element on a board that shows it, or a line at it. */
  focusElement(id: string, at?: Pick<FocusRequest, 'field' | 'line' | 'view'>): void
  /** It is shown, and is not to be again by a view that is opened later. */
  onShown(): void
}

/** What the screen of the scope asks of the editor in it. */
export function useWorkspaceRequests(): WorkspaceRequests {
  const [asked, ask] = useState<FocusRequest>()
  const [shown, setShown] = useState<FocusRequest>()
  const focusElement = useCallback<WorkspaceRequests['focusElement']>(
    (id, at) => ask((before) => ({ ...at, id, nonce: (before?.nonce ?? 0) + 1 })),
    [],
  )
  return { focus: asked === shown ? undefined : asked, focusElement, onShown: () => setShown(asked) }
}

/** What is asked of the page of a view. */
export function focusOn(
  viewId: string,
  { focus }: Pick<WorkspaceRequests, 'focus'>,
): FocusRequest | undefined {
  return focus?.view === undefined || focus.view === viewId ? focus : undefined
}

/** For a page that follows what the editor selects: with that, what was asked for is shown. */
export function useShownBySelecting(focus: FocusRequest | undefined, { onShown }: WorkspaceRequests): void {
  const answer = useEffectEvent(onShown)
  useEffect(() => {
    if (focus) answer()
  }, [focus])
}
