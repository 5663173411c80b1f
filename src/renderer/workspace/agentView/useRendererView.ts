import { type RefObject, useCallback, useRef } from 'react'

import type { EditorHandle } from '#renderer/diagram/requests/editorHandle.ts'

export interface RendererView {
  /** Of the editor that is up. */
  readonly editorHandle: Readonly<RefObject<EditorHandle | undefined>>
  onEditorHandle(handle: EditorHandle | undefined): void
}

/** Holds what the editor lends to menus and agents. */
export function useRendererView(): RendererView {
  const editorHandle = useRef<EditorHandle | undefined>(undefined)
  const onEditorHandle = useCallback((handle: EditorHandle | undefined) => {
    editorHandle.current = handle
  }, [])
  return { editorHandle, onEditorHandle }
}
