import { createContext, useContext } from 'react'

import type { EditorParts } from './editorParts.ts'

export const EditorContext = createContext<EditorParts | undefined>(undefined)

/**
 * The editor around this part of the screen. It is another at every drawing of the editor, so cards, lines and rows ask
 * the contexts of their board instead.
 */
export function useEditor(): EditorParts {
  const editor = useContext(EditorContext)
  if (!editor) throw new Error('no editor is open around this part of the screen')
  return editor
}
