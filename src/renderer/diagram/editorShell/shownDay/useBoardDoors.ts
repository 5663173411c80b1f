import { useCallback, useRef } from 'react'

import type { EditorProps } from '../editorParts.ts'

/** The editor's doors to other views, which note the view that a person leaves through them. */
export function useBoardDoors({ document, diagrams, ...given }: EditorProps): {
  readonly props: EditorProps
  /** The view that was left through one of them, told once. */
  readonly takeWentFrom: () => string | undefined
} {
  const wentFrom = useRef<string | undefined>(undefined)
  const noting = (open: (id: string) => void) => (id: string) => {
    wentFrom.current = document.activeDiagramId
    open(id)
  }
  const { onCreateContainer } = diagrams
  const props = {
    ...given,
    document: { ...document, onActiveDiagramChange: noting(document.onActiveDiagramChange) },
    diagrams: { ...diagrams, ...(onCreateContainer && { onCreateContainer: noting(onCreateContainer) }) },
  }
  const takeWentFrom = useCallback(() => {
    const left = wentFrom.current
    wentFrom.current = undefined
    return left
  }, [])
  return { props, takeWentFrom }
}
