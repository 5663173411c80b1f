import { useCallback, useRef } from 'react'

import { useScopeSession } from '#renderer/session/useScopeSession.ts'

import type { EditorProps } from '../editorParts.ts'

/** The editor's doors to other views, which note the view that a person leaves through them. */
export function useBoardDoors({ diagrams, ...given }: EditorProps): {
  readonly props: EditorProps
  showView(id: string): void
  /** The view that was left through one of them, told once. */
  readonly takeWentFrom: () => string | undefined
} {
  const { activeDiagramId, setActiveDiagramId } = useScopeSession()
  const wentFrom = useRef<string | undefined>(undefined)
  const noting = (open: (id: string) => void) => (id: string) => {
    wentFrom.current = activeDiagramId
    open(id)
  }
  const { onCreateContainer } = diagrams
  const takeWentFrom = useCallback(() => {
    const left = wentFrom.current
    wentFrom.current = undefined
    return left
  }, [])
  return {
    props: {
      ...given,
      diagrams: { ...diagrams, ...(onCreateContainer && { onCreateContainer: noting(onCreateContainer) }) },
    },
    showView: noting(given.onShowView ?? setActiveDiagramId),
    takeWentFrom,
  }
}
