import { type RefObject, useCallback, useRef } from 'react'

import type { EditorHandle } from '#renderer/diagram/requests/editorHandle.ts'
import type { PageHandle } from '#renderer/records/views/pageHandle.ts'

export interface RendererView {
  /** Of the editor that is up. */
  readonly editorHandle: Readonly<RefObject<EditorHandle | undefined>>
  onEditorHandle(handle: EditorHandle | undefined): void
  /** Of the view that is up on a page of its own. */
  readonly pageHandle: Readonly<RefObject<PageHandle | undefined>>
  onPageHandle(handle: PageHandle | undefined): void
}

/** Holds what the editor and its pages lend to menus and agents. */
export function useRendererView(): RendererView {
  const editorHandle = useRef<EditorHandle | undefined>(undefined)
  const onEditorHandle = useCallback((handle: EditorHandle | undefined) => {
    editorHandle.current = handle
  }, [])
  const pageHandle = useRef<PageHandle | undefined>(undefined)
  const onPageHandle = useCallback((handle: PageHandle | undefined) => {
    pageHandle.current = handle
  }, [])
  return { editorHandle, onEditorHandle, pageHandle, onPageHandle }
}
